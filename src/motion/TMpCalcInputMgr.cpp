#include "motion/TMpCalcInputMgr.h"

#include "model/TUserSettings.h"
#include "motion/TMpAdaptionCalc.h"

namespace {
TInputValue Create(int aLinear, int aRotary) {
    return TInputValue(TMpAdaptionCalc::IsRotary() ? aRotary : aLinear, gUserSettings_Input->SelModeOfMPUnitsOfQty);
}
}  // namespace

TMpCalcInputMgr::TMpCalcInputMgr()
    : MpTravelTime(Create(200, 200)),
      MpDisplacement(Create(10, 110)),
      MpSpeed(Create(22, 122)),
      MpAcceleration(Create(23, 123)),
      MpDeceleration(Create(23, 123)) {}

TInputValue* TMpCalcInputMgr::Find(int aNo) {
    switch (aNo) {
        case 200:
            return &MpTravelTime;
        case 201:
        case 202:
            return &MpDisplacement;
        case 203:
            return &MpSpeed;
        case 204:
            return &MpAcceleration;
        case 205:
            return &MpDeceleration;
        default:
            return nullptr;
    }
}

void TMpCalcInputMgr::UpdateScaleList() {
    for (auto* input : {&MpTravelTime, &MpDisplacement, &MpSpeed, &MpAcceleration, &MpDeceleration})
        input->AdaptUnitOfMeasure(gUserSettings_Input->SelModeOfMPUnitsOfQty);
}
