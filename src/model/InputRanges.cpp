#include "model/InputRanges.h"

#include <cmath>

#include "core/Numbers.h"
#include "model/ModelFunctions.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TSolutionRequ.h"

bool TInputRange::Contains(double aValue) const {
    if (IsAboveMin ? !IsFloatGreater(aValue, Min) : IsFloatLess(aValue, Min)) return false;
    return Max == -1 || !IsFloatGreater(aValue, Max);
}

TInputRange MovedMassRange() {  // without guide whatever carries the load decides
    if (!gDataManager->IsWithGuideCalculation()) return {0, -1, true};
    return {0, gMotionTask_Input->MovedMassMax.Max + MassRounding};
}
TInputRange UsableLengthRange() { return {ShortestUsableLength, gMotionTask_Input->UsableLength.Max}; }
TInputRange RepetitionAccuracyRange() { return {gMotionTask_Input->RepetitionAccuracy.Min}; }  // a better axis will do
TInputRange ExternalForceRange() { return {0, gMotionTask_Input->ExternalForceMaxAbs.Max}; }
TInputRange InertiaRange() { return {0, gMotionTask_Input->MassMomOfInertiaMax.Max}; }
TInputRange ExternalTorqueRange() { return {0, gMotionTask_Input->ExternalTorqueMaxAbs.Max}; }
TInputRange FinalSpeedRange() {  // the limit is 0 until the product data were read
    const double fastest = gFilterOptions->ProductDataSpeedMax;
    return {0, fastest > 0 ? fastest : -1, true};
}
TInputRange RunUpTimeRange() { return {gSolutionRequ_Input->RunUpTime.Min}; }  // a faster drive will do
TInputRange CycleTimeRange() { return {0.001}; }

bool HasAcServo() {
    const TProductFilter_Input& filter = *gProductFilter_Input;
    return filter.MotorTechnology & filter.AcServo && filter.MotorProdFamilyAC & gFilterOptions->OfferedMotors &&
           filter.ControllerProdFamilyAC & gFilterOptions->OfferedControllers;
}
static TInputRange VoltageRange(const TInputValue& aVoltage, int aPhases) {
    const bool isNeeded = HasAcServo() && gProductFilter_Input->ControllerVoltageServoNoOfPhases & aPhases;
    return isNeeded ? TInputRange{aVoltage.Min, aVoltage.Max} : TInputRange();
}
TInputRange SinglePhaseVoltageRange() { return VoltageRange(gMotionTask_Input->ServoVoltageSinglePhase, 1); }
TInputRange ThreePhaseVoltageRange() { return VoltageRange(gMotionTask_Input->ServoVoltageThreePhase, 2); }

TInputRange AmbientTemperatureRange() {
    const TFilterOptions& limits = *gFilterOptions;
    constexpr double unknown = -1000;
    TInputRange range{std::max({0.0, limits.MinActuatorTemp, limits.MinMotorTemp})};
    for (const double highest : {limits.MaxActuatorTemp, limits.MaxMotorTemp})
        if (highest >= unknown) range.Max = range.Max == -1 ? highest : std::min(range.Max, highest);
    return range;
}
