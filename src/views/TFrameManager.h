#pragma once

#include <QPointer>
#include <QSize>
#include <QWidget>
#include "controls/TVantoLabel.h"

class TFrameManager;
class TVantoPanel;

// Controls that several frames share. Code that serves several frames asks for the block, not for the frame.
struct TFrameBlock {
    explicit TFrameBlock(TVantoPanel& aIn);
    virtual ~TFrameBlock() = default;
    TFrameBlock(const TFrameBlock&) = delete;
    TVantoPanel& in;
    using enum TVantoLabel::Style;
};

// Base of all pages, sub-pages, dialog frames and pop-up forms. They hold controls, no logic, and fill their owner.
//
// A page change: Release, Create, Translate, gResizeBroker.SetMessage, OrderTabs, show().
class TFrameManager : public QWidget {
public:
    using enum TVantoLabel::Style;
    // aDesignSize: of a pop-up form's client area, for the window that shows it.
    explicit TFrameManager(QWidget* aOwner, QSize aDesignSize = {});
    const QSize DesignSize;

    static TFrameManager* Create(const QString& aClass, QWidget* aOwner);  // hidden; null for an unknown class
    static QStringList ClassNames();
    // Also from one of the frame's own events: it hides at once, raises nothing more and goes with the next event loop.
    // No reader sees it any more, nor a frame inside it.
    static void Release(QPointer<TFrameManager>& aFrame);

    void Translate(const TTranslate_Func& aTranslate);  // all captions that have a key; any number of times
    void OrderTabs();                                   // Tab goes through the page as it is read

    template<class F>
    void ForEachControl(F aDo) {
        for (auto* widget : findChildren<QWidget*>())
            if (auto* control = dynamic_cast<TVantoControl*>(widget)) aDo(*control);
    }
    template<class B>
    B* Block() const {  // the frame's block of this class, or null
        for (auto* block : fBlocks)
            if (auto* found = dynamic_cast<B*>(block)) return found;
        return nullptr;
    }

protected:
    bool eventFilter(QObject* aObject, QEvent* aEvent) override;
    void resizeEvent(QResizeEvent*) override;

private:
    friend TFrameBlock;
    QList<TFrameBlock*> fBlocks;
};

// Controls that code shows when they are needed.
void HideAll(std::initializer_list<TVantoControl*> aControls);

// What an edit, its caption or a list with its heading don't say by themselves: under the mouse, each of the leaders
// lights up the followers.
void Light(const QList<TVantoControl*>& aLeaders, const QList<TVantoControl*>& aFollowers);
// Controls of one quantity: all light up together and explain the same.
void Together(const QList<TVantoControl*>& aControls);

// The frames shown now: the page, the sub-page inside it, the frame of the open pop-up.
inline QPointer<TFrameManager> gMainFrame, gSubFrame, gDialogFrame;
