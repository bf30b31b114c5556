#include "input/InputUnits.h"

#include <QHash>
#include "core/ILogging.h"
#include "model/TMotionTask.h"
#include "model/TProjectDataManager.h"
#include "model/TUserSettings.h"
#include "motion/TMpManager.h"
#include "partslist/TBillOfMaterials.h"

using namespace Qt::Literals::StringLiterals;

TInputValue* InputByNumber(int aControlNo) {
    using M = TMotionTask;
    static const QHash<int, TInputValue M::*> task{{10, &M::AmbientTemperature},
                                                   {100, &M::AssemblyPosAxial},
                                                   {101, &M::MovedMassMax},
                                                   {102, &M::MassMomOfInertiaMax},
                                                   {103, &M::UsableLength},
                                                   {104, &M::RepetitionAccuracy},
                                                   {110, &M::ExternalForceMaxAbs},
                                                   {115, &M::ExternalTorqueMaxAbs},
                                                   {116, &M::Excentricity},
                                                   {117, &M::FinalSpeed},
                                                   {121, &M::MassDistanceXAxis},
                                                   {122, &M::MassDistanceYAxis},
                                                   {123, &M::MassDistanceZAxis},
                                                   {124, &M::ExternalForceDistanceYAxis},
                                                   {125, &M::ExternalForceDistanceZAxis},
                                                   {150, &M::ServoVoltageSinglePhase},
                                                   {151, &M::ServoVoltageThreePhase},
                                                   {152, &M::ServiceLifeDisplaceCircBalls}};
    static const QHash<int, TInputValue TUserSettings::*> settings{
        {12, &TUserSettings::PauseTime}, {13, &TUserSettings::DutyRatioMin}, {136, &TUserSettings::TotalTime}};
    using C = TMpCalcInputMgr;
    static const QHash<int, TInputValue C::*> calculator{{200, &C::MpTravelTime},    {201, &C::MpDisplacement},
                                                         {202, &C::MpDisplaceSpeed}, {203, &C::MpSpeed},
                                                         {204, &C::MpAcceleration},  {205, &C::MpDeceleration}};
    if (const auto member = task.value(aControlNo)) return &(gMotionTask_Input.get()->*member);
    if (const auto member = settings.value(aControlNo)) return &(gUserSettings_Input.get()->*member);
    if (const auto member = calculator.value(aControlNo); member && gMpManager)
        return &(gMpManager->MpCalcInputMgr.*member);
    const bool isAxis = aControlNo == 300 || aControlNo == 301;
    const auto axis = isAxis && gPartsList ? gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis) : nullptr;
    if (!axis) return nullptr;
    return aControlNo == 300 ? &axis->StrokeReserve : &axis->OrderLength;
}

static TInputValue* Known(int aControlNo) {
    TInputValue* input = InputByNumber(aControlNo);
    if (!input) DeveloperMessage(u"Input control not found no: %1"_s.arg(aControlNo));
    return input;
}

QString GetScaleUnit(int aControlNo) {
    const auto* input = Known(aControlNo);
    return input ? input->GetUnitText() : QString();
}

QString GetNextScaleUnit(int aControlNo) {
    auto* input = Known(aControlNo);
    if (!input) return {};
    if (aControlNo != 202) input->IncScaleIndex();  // follows the displacement
    return input->GetUnitText();
}

double ReadScaleFactor(int aControlNo) {
    const auto* input = Known(aControlNo);
    return input ? input->Factor() : -1;
}

void UpdateScaleList() {
    gProjectDataManager->Project_Input.AdaptUnitOfMeasure(gUserSettings_Input->SelModeOfUnitsOfQty);
}
