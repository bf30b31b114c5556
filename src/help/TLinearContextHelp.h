#pragma once

#include <QPointer>
#include <QWidget>

#include "interfaces/IAContextHelp.h"

// Finds the help panel of the page that is shown, and who composes its texts.
class TLinearContextHelp : public IAContextHelp {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtLin; }
    void ManageHelp(const TVantoControl* aControl) override;
    void Refresh() override;

    static QString CreateSelFilterCountStr();

private:
    QPointer<QWidget> fControl;  // explained last
};

class TRotaryContextHelp : public TLinearContextHelp {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtRot; }
};
