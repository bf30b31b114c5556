// The filter page.
#include <QLineEdit>
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TBusyCursor.h"
#include "input/TAFILTERINPUTMGR.h"
#include "interfaces/IDialogs.h"
#include "model/TExpertInput.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TUserSettingsMgr.h"
#include "selection/TFILTERPRODUCTDATABASE.h"
#include "views/FilterFrames.h"

using namespace Qt::Literals::StringLiterals;
using enum TInputCategory;

void TAFILTERINPUTMGR::WireFilterPage(TFrameManager& aPage) {
    WireProductRange(aPage);
    if (auto* motor = dynamic_cast<TFrameSelFilterMotor*>(&aPage)) WireMotorFilter(*motor);
    if (auto* gear = dynamic_cast<TFrameSelFilterGear*>(&aPage)) WireGearFilter(*gear);
    if (auto* controller = dynamic_cast<TFrameControllerSelFilter*>(&aPage)) WireControllerFilter(*controller);
    if (auto* expert = dynamic_cast<TFrameSelFilterExpertOrdercode*>(&aPage)) {
        // Each shortens the list of order codes.
        using T = TFILTERPRODUCTDATABASE;
        const auto wire = [](TVantoComboBox& aCombo, QString TExpertInput::*aChoice, void (T::*aRead)()) {
            aCombo.OnChange = [&aCombo, aChoice, aRead] {
                gExpertInput_Input.get()->*aChoice =
                    aCombo.ItemIndex() > 0 ? FloatStrToPointSep(aCombo.currentText()) : u"-1"_s;
                (gFilterProductDatabase.get()->*aRead)();
                gBroker->SetMessage(msgUpdateFilterPage);
            };
        };
        wire(expert->comboSelExpertAxisSize, &TExpertInput::SelAxisSize, &T::ReadCurrentDataForAxisExpertFilter);
        wire(expert->comboSelSpindlePitch, &TExpertInput::SelSpindlePitch, &T::ReadCurrentDataForAxisExpertFilter);
        wire(expert->comboSelExpertMotorSize, &TExpertInput::SelMotorSize, &T::ReadCurrentDataForMotorExpertFilter);
    }
}

// ---- motor

void TAFILTERINPUTMGR::WireMotorFilter(TFrameSelFilterMotor& aPage) {
    // All families of a technology may go while another one has some.
    Wire(aPage.cbProductFamilyAC,
         {IcProductFamilyMotorAC, &F::MotorProdFamilyAC, FamiliesOf<IMotor, 1>,
          [](const F& a) { return a.MotorProdFamilyEC > 0 || a.MotorProdFamilyST > 0; }},
         msgSetMotorFamilyAC);
    Wire(aPage.cbProductFamilyEC,
         {IcProductFamilyMotorEC, &F::MotorProdFamilyEC, FamiliesOf<IMotor, 2>,
          [](const F& a) { return a.MotorProdFamilyAC > 0 || a.MotorProdFamilyST > 0; }},
         msgSetMotorFamilyEC);
    Wire(aPage.cbProductFamilyST,
         {IcProductFamilyMotorST, &F::MotorProdFamilyST, FamiliesOf<IMotor, 8 | 16>,
          [](const F& a) { return a.MotorProdFamilyAC > 0 || a.MotorProdFamilyEC > 0; }},
         msgSetMotorFamilyST);
    WireBrake(aPage.rbBrake);
    WireGearOptions(aPage.cbNoOrAngledOrintegrGearbox);
    Wire(aPage.cbMotorMounting, {IcMountingKitTechnology, &F::MountingKitTechnology});
    aPage.cbFeatherkey.OnClickCheck = Bound([this, &list = aPage.cbFeatherkey] {
        CheckClickedInputAndUpdate(list, {IcFeatherKey, &F::FeatherKeyAllowed, nullptr, Always});
        CheckAndSetGearTab();
    });
}

// ---- gear unit

// The ratio counts for the jerk of the motion profile.
static void CalculateDefaultJerkOfMotionProfile() {
    for (int i = 0; i < gMotionProfileListMgr.GetStepCount(); ++i)
        gMotionProfileListMgr.getMpStepSI(i).CalculateDefaultJerk();
}

void TAFILTERINPUTMGR::WireGearOptions(TVantoCheckListBox& aList) {
    aList.OnClickCheck = Bound([this, &aList] {
        CheckClickedInputAndUpdate(aList, {IcGearRatiosDefault, &F::GearRatiosDefault});
        CalculateDefaultJerkOfMotionProfile();
    });
}

void TAFILTERINPUTMGR::WireGearFilter(TFrameSelFilterGear& aPage) {
    WireGearOptions(aPage.cbNoOrAngledOrIntegrGearbox);
    static const QRegularExpression ratioBoxes(u"^transmission(EC|AC)_"_s);
    for (auto* widget : aPage.findChildren<QWidget*>(ratioBoxes))
        if (auto* box = dynamic_cast<TVantoCheckListBox*>(widget))
            box->OnClickCheck = Bound([this, box] { CbGearRatioClickCheck(*box); });
    aPage.btGearRatioReset.OnClick = [] {
        const F start;
        F& input = *gProductFilter_Input;
        input.GearRatiosDefault = start.GearRatiosDefault;
        input.GearRatioAdd = start.GearRatioAdd;
        input.GearRatios_AcSt = start.GearRatios_AcSt;
        input.GearRatios_Ec = start.GearRatios_Ec;
        gBroker->SetMessage(msgFilterAndDataUpdate);
        gBroker->SetMessage(msgUpdateFilterPage);
        CalculateDefaultJerkOfMotionProfile();
    };
}

void TAFILTERINPUTMGR::CbGearRatioClickCheck(const TVantoCheckListBox& aBox) {
    F& input = *gProductFilter_Input;
    const bool isEc = aBox.objectName().startsWith(u"transmissionEC_");
    QStringList& ratios = isEc ? input.GearRatios_Ec : input.GearRatios_AcSt;
    const QStringList& others = isEc ? input.GearRatios_AcSt : input.GearRatios_Ec;
    const QString ratio = aBox.FilterValues().value(0);
    constexpr int withoutGear = 1;
    if (!ratios.contains(ratio)) {
        ratios += ratio;
        std::ranges::sort(ratios, CompareStrAsFloat);
    } else if (input.GearRatiosDefault & withoutGear || ratios.size() > 1 || !others.isEmpty()) {
        ratios.removeAll(ratio);
    } else {  // nothing would be left
        return gBroker->SetMessage(msgUpdateFilterPage);
    }
    CalculateDefaultJerkOfMotionProfile();
    StartFilterUpdate();
}

// ---- controller

void TAFILTERINPUTMGR::WireControllerFilter(TFrameControllerSelFilter& aPage) {
    Wire(aPage.CBProductFamiliesControllersAC,
         {IcProductFamiliesControllerAC, &F::ControllerProdFamilyAC, FamiliesOf<IController, 1>,
          [](const F& a) { return a.ControllerProdFamilyST > 0; }},
         msgSetControllerFamilyAC);
    Wire(aPage.cbProductFamiliesControllersST,
         {IcProductFamiliesControllerST, &F::ControllerProdFamilyST, FamiliesOf<IController, 8>,
          [](const F& a) { return a.ControllerProdFamilyAC > 0; }},
         msgSetControllerFamilyST);
    Wire(aPage.cbNoOfPhasesServo, {IcNoOfPhasesServo, &F::ControllerVoltageServoNoOfPhases});
    Wire(aPage.cbControllerVoltageStepper, {IcControllerStepperVoltage, &F::ControllerVoltageStepper});

    for (const auto& [edit, message] : {std::pair(&aPage.edSinglePhaseValue, msgSetServoVoltage1Ph),
                                        std::pair(&aPage.edThreePhaseValue, msgSetServoVoltage3Ph)}) {
        edit->OnChange = [edit, message] {
            gBroker->SetMessage(message, double(RoundHalfAwayFromZero(edit->Value())));
            gBroker->SetMessage(msgShowFilterScaleUnits);
        };
        edit->DelayMiliSec = 300;  // the page needs its time: not while the user types
        edit->OnDelayChange = [] { gBroker->SetMessage(msgUpdatePage); };
    }
    aPage.btVoltageOk.OnClick = [] {
        const TInputValue &single = gMotionTask_Input->ServoVoltageSinglePhase,
                          &three = gMotionTask_Input->ServoVoltageThreePhase;
        const auto isOutside = [](const TInputValue& a) { return IsValueOutOfRange(a.Value, a.Min, a.Max); };
        if (isOutside(single) || isOutside(three))  // also one that isn't needed now
            return gDialogs->ShowInformation(u"~Error_InvalidValue"_s);
        gUserSettingsMgr->DefaultServoVoltage1Phase_SetValue(single.Value);
        gUserSettingsMgr->DefaultServoVoltage3Phases_SetValue(three.Value);
        gBroker->SetMessage(msgUpdatePage);
    };

    aPage.comboMotContCableLength.OnChange = Bound([this, &combo = aPage.comboMotContCableLength] {
        const bool isReadable = IsNumberText(combo.currentText());
        if (isReadable) gMotionTask_Input->MotorCableLength.Value = StrToFloatAnySep(combo.currentText());
        gBroker->SetMessage(msgShowFilterScaleUnits);
        if (isReadable) StartFilterUpdate();
    });
    aPage.comboMotContCableLength.OnExit = [] { gBroker->SetMessage(msgShowFilterScaleUnits); };
    aPage.comboBusConnection.OnChange = [&combo = aPage.comboBusConnection] {
        const TBusyCursor busy;
        const QString code = IProducts::GetFieldbusOrderAdaption().value(combo.ItemIndex()).section(u'=', 0, 0);
        if (code.isEmpty()) return;
        gProductFilter_Input->FieldbusAdd = {code};
        gBroker->SetMessage(msgFilterAndDataUpdate);
        gBroker->SetMessage(msgUpdateFilterPage);
    };
}
