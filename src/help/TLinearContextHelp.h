#pragma once

#include "interfaces/IAContextHelp.h"

// The help panel of the pages. It tells what the product selection leaves; controls have no texts yet.
class TLinearContextHelp : public IAContextHelp {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtLin; }
    void ManageHelp(const TVantoControl* aControl) override;
    void ManageHelpForPopUpForms(const TVantoControl*) override {}

    static QString CreateSelFilterCountStr();
};

class TRotaryContextHelp : public TLinearContextHelp {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtRot; }
};
