#pragma once

#include <memory>
#include "views/TFrameManager.h"

// A frame as the program shows it: inside the page or form it belongs to, with typical contents. Needs a
// TTestWorld whose gTranslateEngine has both languages.
class TSampleFrame {
public:
    explicit TSampleFrame(const QString& aClass);
    ~TSampleFrame();
    void Show(int aLanguage, double aZoom);  // index of the language; places everything anew
    QWidget& Window() { return *fWindow; }
    TFrameManager& Frame() { return *fFrame; }
    TFrameManager& Page() { return *fPage; }  // around the frame, or the frame itself

private:
    const QString fClass;
    std::unique_ptr<QWidget> fWindow;
    QPointer<TFrameManager> fPage, fFrame;
    QSize fSize;
};
