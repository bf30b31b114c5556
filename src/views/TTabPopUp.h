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
    QString Title() const override { return QStringLiteral("~52_Mass_Moment_Of_Inertia"); }
};

class TMotionCalcPopUp : public TTabPopUp {
public:
    TMotionCalcPopUp();
    QString Title() const override { return QStringLiteral("~DrivingProfile: ~DPCalc"); }
    bool IsOkAllowed(bool aIsButtonEnabled) override;
    THelpMsg DefaultHelp() const override;
};

class TResultFilterPopUp : public TTabPopUp {
public:
    TResultFilterPopUp();
    QString Title() const override { return QStringLiteral("~FilterView"); }
    bool Act(const TMessage& aMessage) override;
    bool IsOkAllowed(bool aIsButtonEnabled) override;  // only with results; confirms the filter
    void Cancelled() override;
    THelpMsg DefaultHelp() const override;
};
