#pragma once

#include "core/MessageIds.h"
#include "views/TPopUp.h"
#include "views/TTab_Control.h"

// Pop-ups with a row of tabs. A click on one makes it the active page and sends a message; whoever answers builds the
// page.
class TTabPopUp : public TPopUp {
public:
    TTabPopUp(const QString& aFormClass, const TTabFamily& aTabs, TMessageId aPageChange)
        : TPopUp(aFormClass), fTabs(aTabs), fPageChange(aPageChange) {}
    void SetEvents() override;
    void Translate() override;

private:
    const TTabFamily& fTabs;
    const TMessageId fPageChange;
};

class TMassMomOfInertiaPopUp : public TTabPopUp {
public:
    TMassMomOfInertiaPopUp();
};

class TMotionCalcPopUp : public TTabPopUp {
public:
    TMotionCalcPopUp();
    bool IsOkAllowed(bool aIsButtonEnabled) override;
    THelpMsg DefaultHelp() const override;
};

class TResultFilterPopUp : public TTabPopUp {
public:
    TResultFilterPopUp();
    bool Act(const TMessage& aMessage) override;
    bool IsOkAllowed(bool aIsButtonEnabled) override;  // only with results; confirms the filter
    void Cancelled() override;
    THelpMsg DefaultHelp() const override;
};
