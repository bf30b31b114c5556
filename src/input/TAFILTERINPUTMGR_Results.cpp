// The result filter.
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "input/TAFILTERINPUTMGR.h"
#include "views/PopUpForms.h"

using namespace Qt::Literals::StringLiterals;
using enum TInputCategory;

// Sizes or gear ratios, in the order of their lists. At least one stays chosen.
static void Choose(const QList<TVantoCheckListBox*>& aLists, QStringList& aChosen) {
    QStringList items;
    for (const auto* list : aLists)
        for (int i = 0; i < list->Count(); ++i)
            if (list->IsChecked(i)) items += list->GetCaption(i).remove(u":1"_s);
    if (!items.isEmpty()) {
        aChosen = items;
        gBroker->SetMessage(msgActivateResultFilter20);
    }
    gBroker->SetMessage(msgUpdateFilterPage);
}

void TAFILTERINPUTMGR::WireSizes(const QList<TVantoCheckListBox*>& aLists, QStringList F::*aChosen, bool aAreColumns) {
    const auto choose = [=] { Choose(aLists, gProductFilter_Res.get()->*aChosen); };
    for (auto* list : aLists) {
        list->OnClickCheck = choose;
        list->PopUpActive = true;
        list->OnSelectPopUpMenu = [=](int aBitPattern) {
            for (auto* other : aAreColumns ? aLists : QList{list})
                for (int i = 0; i < other->Count(); ++i)
                    other->SetValue(i, aBitPattern < 0 || (other == list && aBitPattern & list->ItemValue(i)));
            choose();
        };
    }
}

void TAFILTERINPUTMGR::WireResultFilter(TFrameManager& aPage) {
    WireProductRange(aPage);
    const auto runAtOnce = [this](TVantoCheckListBox& aList, const TListInput& aInput) {
        aList.OnClickCheck = Bound([=, this, &aList] {
            if (CheckClickedInputAndUpdate(aList, aInput)) RunWaitingFilter();
        });
    };
    if (auto* axis = dynamic_cast<TformSub_ResultFilterRot*>(&aPage)) {  // also the linear one
        runAtOnce(axis->cbAxisTechnologyType, {IcAxisTechnologyMain, &F::AxisTechnology});
        WireSizes({&axis->cbAxisSize1, &axis->cbAxisSize2}, &F::AxisSize, true);
        axis->rbAxisSizeMode.OnClickCheck = [&mode = axis->rbAxisSizeMode] {
            gBroker->SetMessage(msgSetOptimalAxisSizes, mode.ItemIndex());
            gBroker->SetMessage(msgActivateResultFilter20);
            gBroker->SetMessage(msgUpdateFilterPage);
        };
    }
    if (auto* motor = dynamic_cast<TformSub_ResultFilterMotor*>(&aPage)) {
        runAtOnce(motor->cbMotorTechnologyType,
                  {IcMotorTechnology, &F::MotorTechnology, ValuesOf<TFilterOptions::MotorTechnology>});
        WireSizes({&motor->cbMotorSizeAC, &motor->cbMotorSizeST}, &F::MotorSize);
        WireSizes({&motor->cbGearRatio}, &F::GearRatioAdd);
        WireBrake(motor->rbBrakeMode);
    }
    if (auto* controller = dynamic_cast<TformSub_ResultFilterController*>(&aPage)) {
        Wire(controller->cbNoOfPhasesServoMode, {IcNoOfPhasesServo, &F::ControllerVoltageServoNoOfPhases});
        Wire(controller->cbControllerVoltageStepperMode, {IcControllerStepperVoltage, &F::ControllerVoltageStepper});
    }
}
