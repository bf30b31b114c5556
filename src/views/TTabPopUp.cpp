#include "views/TTabPopUp.h"

#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/Texts.h"
#include "interfaces/IDialogs.h"
#include "model/TProductFilter_Input.h"
#include "model/TPropertyHandler.h"
#include "model/TResultStatus.h"
#include "selection/TFilterManager.h"
#include "views/PopUpForms.h"

using namespace Qt::Literals::StringLiterals;

void TTabPopUp::SetEvents() {
    Form<TTabForm>().tabs.OnChange = [this](int aNewTab, bool&) {
        if (std::exchange(fTabs.Active(), aNewTab) != aNewTab) gBroker->SetMessage(fPageChange);
    };
}
void TTabPopUp::Translate() { fTabs.TranslateAvailablePages(Form<TTabForm>().tabs); }

TMassMomOfInertiaPopUp::TMassMomOfInertiaPopUp()
    : TTabPopUp(u"Tform_MassMomOfInertia"_s, TTab_Control::MassMomOfInertia, msgChangePageMmoi) {}

TMotionCalcPopUp::TMotionCalcPopUp()
    : TTabPopUp(u"Tform_MotionCalc"_s, TTab_Control::MotionCalc, msgChangePageMotionCalc) {}
bool TMotionCalcPopUp::IsOkAllowed(bool aIsButtonEnabled) {
    if (!aIsButtonEnabled)
        gDialogs->ShowInformation(u"~Error_InvalidValue"_s + LineBreak + u"~Select 'ESC' ~or ~OrChangeUserInputs"_s);
    return aIsButtonEnabled;
}
THelpMsg TMotionCalcPopUp::DefaultHelp() const { return THelpMsg(24 + TTab_Control::MotionCalc.Active()); }

TResultFilterPopUp::TResultFilterPopUp()
    : TTabPopUp(u"Tform_ResultFilter"_s, TTab_Control::ResFilter, msgChangePageResultFilter) {}
bool TResultFilterPopUp::Act(const TMessage& aMessage) {
    if (aMessage.Id != msgUpdateFilterPage) return false;  // else the page behind would follow
    Update();
    return true;
}
bool TResultFilterPopUp::IsOkAllowed(bool) {
    if (gFilterManager->Results().SystemFilterCount <= 0) {
        gDialogs->ShowInformation(u"~Results = 0"_s + LineBreak + u"~Select: ~Cancel"_s);
        return false;
    }
    if (TPropertyHandler::IsModified(*gProductFilter_Res, *gProductFilter_ResSnapshot)) ++gResultStatus_Input->Changes;
    return true;
}
void TResultFilterPopUp::Cancelled() { gBroker->SetMessage(msgRestoreResultFilter); }
THelpMsg TResultFilterPopUp::DefaultHelp() const { return 34; }
