#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "interfaces/IAContextHelp.h"
#include "interfaces/IAFilterInputMgr.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/THelpMessageData.h"
#include "model/TDataManager.h"
#include "model/TDrv_Typ.h"
#include "model/TFilterOptions.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TPropertyHandler.h"
#include "pages/TAFILTERNAVIGATIONMGR.h"
#include "results/TResultEvaluation.h"
#include "selection/TFilterManager.h"
#include "views/PopUpForms.h"
#include "views/ProductPictures.h"
#include "views/TPopUp_Control.h"
#include "views/TTabPopUp.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;
using F = TProductFilter_Input;

// Narrows the list of results by what axes, motors and controllers are like. Only what occurs among the results can be
// chosen.
class TResultFilterPopUpNavigationMgr : public TResultFilterPopUp, private TAFILTERNAVIGATIONMGR {
public:
    void Created() override;
    void Update() override { UpdateFrame(); }
    bool Act(const TMessage& aMessage) override;
    bool IsOkAllowed(bool aIsButtonEnabled) override;
    void Cancelled() override;
    void Closed(int aResult) override;

private:
    template<class P>
    static P* Page() {
        return dynamic_cast<P*>(gPopUpControl->FormSub_PopUp_Opened());
    }
    void ChangePageResultFilter();
    static void InitResultFilterFrame();
    void UpdateFrame() override;
    void UpdateOptionAvailability() const;
    void ReadResults();

    // What occurs among the results: bits as in the filter; guide designs by digit of the drive type.
    int fAxisTechnologies = 0, fGuides = 0, fGuideDesigns = 0, fMotors = 0, fVoltages = 0, fPhases = 0, fRanges = 0;
};
POPUP(TResultFilterPopUpNavigationMgr)

void TResultFilterPopUpNavigationMgr::Created() {
    TPropertyHandler::UpdateObject(*gProductFilter_Res, *gProductFilter_ResSnapshot, true);  // for Cancel
    ReadResults();
    TTab_Control::ResFilter.Open(Form<TTabForm>().tabs);
    ChangePageResultFilter();
}

// ---- what occurs

void TResultFilterPopUpNavigationMgr::ReadResults() {
    const auto query = gDatabase->CreateQuery();
    const QString results = gDatabase->GetZd_Result()->GetTableName();
    query->Query(u"SELECT DISTINCT DRV_TYP_MECHDATA FROM "_s + results);
    for (; !query->GetEof(); query->Next()) {
        const TDrv_Typ axis(query->Field_Get(u"DRV_TYP_MECHDATA"_s).GetAsString());
        constexpr int motorAlone = 2, rotaryModule = 4;
        fAxisTechnologies |= !IsRotary() ? 1 << axis.AxisTechnology() : axis.IsMotorOnly() ? motorAlone : rotaryModule;
        fGuides |= 1 << axis.GuideTechnology();
        fGuideDesigns |= 1 << axis.GuideDesign();
    }
    query->Query(u"SELECT DISTINCT _PREFERENCE_ALLOCELK FROM %1 WHERE "_s.arg(results) +
                 gDataManager->GetSalesStatusSql(u"_SALESSTATUS_ALLOCELK"_s, false));
    for (; !query->GetEof(); query->Next()) fRanges |= query->Field_Get(u"_PREFERENCE_ALLOCELK"_s).GetAsInteger();
    fRanges &= gProductFilter_Input->ProductStateCombiOrAxis();
    fMotors = TResultEvaluation::ReadResMotorTechnology();
    fVoltages = TResultEvaluation::ReadResVoltageValue();
    fPhases = TResultEvaluation::ReadResControllerPhaseValue();
}

// ---- its pages

bool TResultFilterPopUpNavigationMgr::Act(const TMessage& aMessage) {
    switch (aMessage.Id) {
        case msgChangePageResultFilter:
            ChangePageResultFilter();
            gCommonInputManager->SetEvents();
            TranslateFrame();
            Update();
            gDialogFrame->OrderTabs();
            return true;
        case msgActivateResultFilter20:
            gBroker->Act(aMessage);
            Update();
            return true;
        default:
            return TResultFilterPopUp::Act(aMessage);
    }
}

void TResultFilterPopUpNavigationMgr::ChangePageResultFilter() {
    using enum TAvailablePageFilter;
    static const QHash<TAvailablePageFilter, QString> pages{
        {PtMotorSelFilter, u"TformSub_ResultFilterMotor"_s},
        {PtControllerSelFilter, u"TformSub_ResultFilterController"_s}};
    const auto page = TTab_Control::ResFilter.GetTabIndex(TTab_Control::ResFilter.Active(), Form<TTabForm>().tabs);
    gPopUpControl->Initialize_Sub(
        pages.value(page, IsRotary() ? u"TformSub_ResultFilterRot"_s : u"TformSub_ResultFilterLin"_s));
    InitResultFilterFrame();
}

// The lists whose items the results give.
void TResultFilterPopUpNavigationMgr::InitResultFilterFrame() {
    if (auto* axis = Page<TformSub_ResultFilterRot>()) {
        for (const auto& technology : TFilterOptions::AxisTechnology())
            axis->cbAxisTechnologyType.AddItem(technology.Text)
                .SetBmp(QPixmap::fromImage(GetGraphicFromDb(PicGlobal, GetImageIdAxisTechnology(technology.BitValue))));
        axis->cbAxisTechnologyType.SetFilterValues(TFilterOptions::AxisTechnology().ToStringList());
        constexpr int ofFirstList = 5;
        const QStringList sizes = gFilterManager->Results().AllResultAxisSizes;
        axis->cbAxisSize1.SetItems(sizes.mid(0, ofFirstList));
        axis->cbAxisSize2.SetItems(sizes.mid(ofFirstList));
        axis->pnlAxisSizes2.setVisible(sizes.size() > ofFirstList);
    }
    if (auto* motor = Page<TformSub_ResultFilterMotor>()) {
        const auto steppers = gDatabase->CreateQuery();
        steppers->Query(u"SELECT DISTINCT MOT_SIZE_ FROM %1 WHERE MOT_TYP_MOTDAT = 1"_s.arg(
            gDatabase->GetZd_Result()->GetTableName()));
        QStringList ofSteppers;
        for (; !steppers->GetEof(); steppers->Next()) ofSteppers += steppers->Field_Get(u"MOT_SIZE_"_s).GetAsString();
        QStringList sizes = gFilterManager->Results().AllResultMotorSizes;  // "100-M-HS"
        std::ranges::stable_sort(sizes, {}, [](const QString& a) { return a.section(u'-', 0, 0).toInt(); });
        for (const QString& size : std::as_const(sizes))
            (ofSteppers.contains(size) ? motor->cbMotorSizeST : motor->cbMotorSizeAC).AddItem(size);
        motor->cbMotorSizeAC.setVisible(motor->cbMotorSizeAC.Count());
        motor->cbMotorSizeST.setVisible(motor->cbMotorSizeST.Count());
        for (const QString& ratio : gFilterManager->Results().AllResultGearRatios)
            motor->cbGearRatio.AddItem(ratio == u"---" ? ratio : ratio + u":1"_s);
    }
}

// ---- what is chosen

static void Check(TRbCbButtonList& aList, const QStringList& aChosen) {
    for (int i = 0; i < aList.Count(); ++i) aList.SetValue(i, aChosen.contains(aList.GetCaption(i).remove(u":1"_s)));
}

void TResultFilterPopUpNavigationMgr::UpdateFrame() {
    using O = TFilterOptions;
    const F& filter = *gProductFilter_Res;
    auto& page = dynamic_cast<TResultFilterFrame&>(*gPopUpControl->FormSub_PopUp_Opened());
    UpdateProductState(page.Range, filter);
    if (auto* axis = Page<TformSub_ResultFilterRot>()) {
        int technologies = filter.AxisTechnology;
        if (!IsRotary() && technologies & F::Screws) technologies |= F::Screws;
        WriteList(axis->cbAxisTechnologyType, technologies, O::AxisTechnology());
        axis->rbAxisSizeMode.SetValue(filter.IsOptSizesAxis ? 0 : 1, true);
        axis->pnlAxisSizes.setHidden(filter.IsOptSizesAxis);
        Check(axis->cbAxisSize1, filter.AxisSize);
        Check(axis->cbAxisSize2, filter.AxisSize);
    }
    if (auto* axis = Page<TformSub_ResultFilterLin>()) {
        const bool hasScrews = filter.AxisTechnology & F::Screws;
        for (QWidget* widget : {axis->lbSpindleTechnologyType.self, axis->LineSpindleTechnologyType.self,
                                axis->cbSpindleTechnologyType.self})
            widget->setVisible(hasScrews);
        WriteList(axis->cbSpindleTechnologyType, filter.SpindleTechnologyType, O::AxisSpindleTechnology());
        WriteList(axis->cbGuideTechnologyType, filter.GuideTechnologyType, O::GuideTechnology());
        WriteGuideDesign(axis->cbGuideDesignType, filter.GuideDesign);
        axis->pnlBlockFilterGuide.setVisible(gProductFilter_Input->IsGantry() && gProductFilter_Input->IsGuideAllowed);
    }
    if (auto* motor = Page<TformSub_ResultFilterMotor>()) {
        constexpr int asRecommended = 2;
        WriteList(motor->cbMotorTechnologyType, filter.MotorTechnology, O::MotorTechnology());
        WriteList(motor->rbBrakeMode, filter.MotorBrake, O::MotorBrake());
        motor->rbBrakeMode.SetVisible(asRecommended, O::MotorBrake().Count() > asRecommended);
        Check(motor->cbMotorSizeAC, filter.MotorSize);
        Check(motor->cbMotorSizeST, filter.MotorSize);
        Check(motor->cbGearRatio, filter.GearRatioAdd);
    }
    if (auto* controller = Page<TformSub_ResultFilterController>()) {
        WriteList(controller->cbNoOfPhasesServoMode, filter.ControllerVoltageServoNoOfPhases,
                  O::NoOfPhasesControllerServo());
        WriteList(controller->cbControllerVoltageStepperMode, filter.ControllerVoltageStepper,
                  O::ControllerVoltageStepper());
    }
    UpdateOptionAvailability();
    if (gContextHelp) gContextHelp->Refresh();  // tells how many results remain
}

// ---- what can be chosen

// Options that occur, when there are several.
static void Offer(TRbCbButtonList& aList, int aOccurring, const TOptionList& aOptions) {
    const auto occurs = [=](const TOptionList::TOption& aOption) { return (aOption.BitValue & aOccurring) != 0; };
    const bool isChoice = std::ranges::count_if(aOptions, occurs) > 1;
    for (int item = 0; const auto& option : aOptions) aList.ItemEnabled(item++, isChoice && occurs(option));
}

void TResultFilterPopUpNavigationMgr::UpdateOptionAvailability() const {
    using O = TFilterOptions;
    enum TRange { Core = 4, Full = 32, Extended = 2, NotForNew = 8, Packages = 16 };
    auto& range = dynamic_cast<TResultFilterFrame&>(*gPopUpControl->FormSub_PopUp_Opened()).Range;
    const bool hasSeveral = std::popcount(unsigned(fRanges)) > 1;
    range.RbListCoreOrFullRange.ItemEnabled(0, fRanges & Core);
    range.RbListCoreOrFullRange.ItemEnabled(1, fRanges & Full);
    range.cbProductStateTypeSpecial.ItemEnabled(0, hasSeveral && fRanges & Extended);
    range.cbProductStateTypeSpecial.ItemEnabled(1, hasSeveral && fRanges & NotForNew);
    range.cbProductStateTypeJqx.ItemEnabled(0, hasSeveral && fRanges & Packages);

    if (auto* axis = Page<TformSub_ResultFilterRot>()) {
        Offer(axis->cbAxisTechnologyType, fAxisTechnologies, O::AxisTechnology());
        constexpr int freeChoice = 1;
        axis->rbAxisSizeMode.ItemEnabled(freeChoice, !gFilterManager->Results().AllResultAxisSizes.isEmpty());
    }
    if (auto* axis = Page<TformSub_ResultFilterLin>()) {
        const bool hasBoth = fAxisTechnologies & F::LeadScrew && fAxisTechnologies & F::BallScrews;
        axis->cbSpindleTechnologyType.ItemEnabled(0, hasBoth);
        axis->cbSpindleTechnologyType.ItemEnabled(1, hasBoth);
        Offer(axis->cbGuideTechnologyType, fGuides, O::GuideTechnology());
        enum TDesign { Standard = 1 << 1, Long = 1 << 2, Covered = 1 << 3, LongCovered = 1 << 4, Removable = 1 << 7 };
        const bool hasStandard = fGuideDesigns & (Standard | Removable);
        axis->cbGuideDesignType.ItemEnabled(0, hasStandard && fGuideDesigns & (Covered | LongCovered | Removable));
        axis->cbGuideDesignType.ItemEnabled(1, hasStandard && fGuideDesigns & (Long | LongCovered));
    }
    if (auto* motor = Page<TformSub_ResultFilterMotor>()) {
        Offer(motor->cbMotorTechnologyType, fMotors, O::MotorTechnology());
        motor->rbBrakeMode.DisableAll();  // all results were simulated with the same choice
    }
    if (auto* controller = Page<TformSub_ResultFilterController>()) {
        using F = TProductFilter_Input;
        const int motors = gProductFilter_Res->MotorTechnology;
        Offer(controller->cbNoOfPhasesServoMode, motors & F::AcServo ? fPhases : 0, O::NoOfPhasesControllerServo());
        Offer(controller->cbControllerVoltageStepperMode, motors & F::Steppers ? fVoltages : 0,
              O::ControllerVoltageStepper());
    }
}

// ---- its end

bool TResultFilterPopUpNavigationMgr::IsOkAllowed(bool aIsButtonEnabled) {
    gResultFilterInputManager->RunWaitingFilter();  // else the count is that of the choice before
    if (gFilterManager->Results().SystemFilterCount <= 0) {
        gHelpMessageData.Init();
        gFilterManager->Results().CheckZeroResult_Simu();  // tells which choice leaves none
        if (!gHelpMessageData.MessageText.isEmpty()) return false;
    }
    return TResultFilterPopUp::IsOkAllowed(aIsButtonEnabled);
}

void TResultFilterPopUpNavigationMgr::Cancelled() {
    gResultFilterInputManager->RunWaitingFilter();  // not when the former values are back
    TResultFilterPopUp::Cancelled();
}

void TResultFilterPopUpNavigationMgr::Closed(int aResult) {
    if (aResult == MrOk) gBroker->SetMessage(msgActivateResultFilter21);
}
