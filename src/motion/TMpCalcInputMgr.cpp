#include "motion/TMpCalcInputMgr.h"

#include "core/Exceptions.h"
#include "core/ILogging.h"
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
      MpDisplaceSpeed(Create(10, 110)),
      MpSpeed(Create(22, 122)),
      MpAcceleration(Create(23, 123)),
      MpDeceleration(Create(23, 123)) {}

TInputValue* TMpCalcInputMgr::Find(int aNo) {
    switch (aNo) {
        case 200:
            return &MpTravelTime;
        case 201:
            return &MpDisplacement;
        case 202:
            return &MpDisplaceSpeed;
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

void TMpCalcInputMgr::GetNextScaleUnit(int aNo) {
    if (auto* input = Find(aNo); input && aNo != 202) input->IncScaleIndex();
}

QString TMpCalcInputMgr::GetScaleUnit(int aNo) {
    if (const auto* input = Find(aNo)) return input->GetUnitText();
    const QString text = QStringLiteral("Function uMPCalcInputMgr.GetScaleUnit, Input control not found no: ");
    DeveloperMessage(text + QString::number(aNo));
    return text;
}

double TMpCalcInputMgr::ReadScaleFactorFromInputValue(int aNo) {
    const auto* input = Find(aNo);
    Require(input && input->Factor() > 0, QStringLiteral("no factor found in TMpManager.ReadScaleFactor"));
    return input->Factor();
}

void TMpCalcInputMgr::ResetScaleIndex(int aNo) {
    if (auto* input = Find(aNo)) input->ResetIndex();
}

void TMpCalcInputMgr::UpdateScaleList() {
    for (auto* input : {&MpTravelTime, &MpDisplacement, &MpDisplaceSpeed, &MpSpeed, &MpAcceleration, &MpDeceleration})
        input->AdaptUnitOfMeasure(gUserSettings_Input->SelModeOfMPUnitsOfQty);
}
