#include "model/InputRanges.h"

#include <cmath>

#include "core/Numbers.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TMotionTask.h"
#include "model/TSolutionRequ.h"

bool TInputRange::Contains(double aValue) const {
    if (IsAboveMin ? !IsFloatGreater(aValue, Min) : IsFloatLess(aValue, Min)) return false;
    return Max == -1 || !IsFloatGreater(aValue, Max);
}

TInputRange MovedMassRange() {  // without guide whatever carries the load decides
    return {0, gDataManager->IsWithGuideCalculation() ? gMotionTask_Input->MovedMassMax.Max : -1, true};
}
TInputRange UsableLengthRange() { return {0.001, gMotionTask_Input->UsableLength.Max}; }
TInputRange RepetitionAccuracyRange() { return {gMotionTask_Input->RepetitionAccuracy.Min}; }  // a better axis will do
TInputRange ExternalForceRange() { return {0, gMotionTask_Input->ExternalForceMaxAbs.Max}; }
TInputRange InertiaRange() { return {0, gMotionTask_Input->MassMomOfInertiaMax.Max}; }
TInputRange ExternalTorqueRange() { return {0, gMotionTask_Input->ExternalTorqueMaxAbs.Max}; }
TInputRange FinalSpeedRange() {  // the limit is 0 until the product data were read
    const double fastest = gFilterOptions->ProductDataSpeedMax;
    return {0, fastest > 0 ? fastest : -1, true};
}
TInputRange RunUpTimeRange() { return {gSolutionRequ_Input->RunUpTime.Min, gSolutionRequ_Input->RunUpTime.Max}; }
TInputRange CycleTimeRange() { return {0.001}; }

TInputRange AmbientTemperatureRange() {
    const TFilterOptions& limits = *gFilterOptions;
    constexpr double unknown = -1000;
    TInputRange range{std::max({0.0, limits.MinActuatorTemp, limits.MinMotorTemp})};
    for (const double highest : {limits.MaxActuatorTemp, limits.MaxMotorTemp})
        if (highest >= unknown) range.Max = range.Max == -1 ? highest : std::min(range.Max, highest);
    return range;
}
