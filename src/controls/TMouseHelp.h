#pragma once

#include "controls/TVantoControl.h"

// Follows the mouse over the whole program, disabled controls included: lights up the control under it with its
// partners, and tells its help message whenever control or number changes (null and 0 outside). One instance.
class TMouseHelp : public QObject {
public:
    explicit TMouseHelp(std::function<void(TVantoControl* aControl, THelpMsg aNumber)> aShow);
    TVantoControl* Control() const;  // under the mouse

protected:
    bool eventFilter(QObject* aObject, QEvent* aEvent) override;

private:
    void Over(QWidget* aWidget);
    void Tell();
    std::function<void(TVantoControl*, THelpMsg)> fShow;
    QPointer<QWidget> fNow;
    int fNumber = 0;
};
