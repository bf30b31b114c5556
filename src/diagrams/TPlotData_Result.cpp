/*
 * Turns motion steps into curves on a common time axis for the motion diagram, either the step
 * being edited or the calculated results of the selected system. Both Calc methods replace Steps,
 * and At() then finds the step for a time and lets it evaluate its own curve. Steps must stay
 * ordered by Start, because At() searches them by halving.
 */
#include "diagrams/TPlotData_Result.h"

#include <algorithm>
#include <cmath>

#include "core/TUnitsOfMeasure.h"
#include "interfaces/IDialogs.h"
#include "model/TDataManager.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TResultStatus.h"
#include "model/TUserSelected.h"
#include "motion/TMpManager.h"
#include "results/TControllerPositionListManager.h"

// The curve counts time and distance from the beginning of its step, so both are shifted here.
TMotionPoint TPlotStep::At(double aTime) const {
    TMotionPoint point = Curve.At(aTime - Start);
    point.Position += StartPosition;
    return point;
}

bool TPlotData_Result::CalcEditedStep() {
    Steps.clear();
    const auto values = gMpManager->MpAdaptionCalc.CreateDiagramParameters();
    if (!values) return false;
    const auto& step = gMotionProfileListMgr.getMpStepSI(gUserSelected_Input->SelectedMpStepEdit);
    // Delta comes as an amount and takes its direction from the step. With a target of 0.3 and a
    // step of -0.2 the curve starts at 0.5 and ends at 0.3.
    const double distance = std::copysign(values->Delta, step.Delta);
    Steps.push_back({0,
                     values->PlanningTime,
                     step.AbsolutePosition - distance,
                     {distance, values->Speed, values->Acceleration, values->Deceleration, values->Jerk}});
    return true;
}

static void ShowNotCalculated(int aStep, double aSpeed, double aAcceleration, double aJerk) {
    const auto value = [](const char* aName, int aQuantity, double aValue) {
        constexpr int angular = 100;  // quantities of turning stand as far behind those of straight motion
        return QStringLiteral("\n%1 = %2")
            .arg(QLatin1String(aName), ValueText(aQuantity + (IsRotary() ? angular : 0), aValue));
    };
    gDialogs->ShowWarning(QStringLiteral("~Diagrams ~No %1: ~not ~calculated:").arg(aStep) +
                          value("~MaxSpeed", 22, aSpeed) + value("~Acceleration", 23, aAcceleration) +
                          value("~MaxJerkRot", 24, aJerk));
}

// Walks through all steps even when a single one is wanted, since its start time and position
// follow from those before it. After a first step of 2 s to 0.5, a second one to 0.2 starts at 2 s
// with a distance of -0.3.
bool TPlotData_Result::CalcDiagramData(int aSingleResultStep) {
    Steps.clear();
    const bool isRotary = IsRotary();
    const bool isRunUp = IsRunUp();
    double start = 0, position = isRotary ? gMotionTask_Input->StartPosition : 0;
    for (int i = 0; i < gResultStatus_Input->ControllerPositionCount; ++i) {
        const auto* record = gControllerPositionListManager->GetControllerPositionResult(i);
        // Without this result the start of the later steps is unknown, so the walk ends here.
        if (!record) break;
        const double distance = record->TargetPosition - position, jerk = record->JerkMax_Actuator;
        const double speed = std::abs(isRotary ? record->AngularSpeedMax_Axis : record->SpeedMax);
        const double acceleration = std::abs(isRotary ? record->AngularAccelerationMax_Axis : record->AccelerationMax);
        const double deceleration = std::abs(isRotary ? record->AngularDecelerationMax_Axis : record->DecelerationMax);
        if (aSingleResultStep == -1 || aSingleResultStep == i + 1) {
            TPlotStep step{
                start, start + record->PlanningTime, position, {distance, speed, acceleration, deceleration, jerk}};
            if (isRunUp) step.End = start + step.Curve.AccelerationTime();  // it goes on for hours
            // A distance without travel time means that no curve came out of the limits; the user
            // is told and the step left out. A step without distance is kept, as it still takes
            // time.
            if (distance != 0 && step.Curve.TravelTime() == 0)
                ShowNotCalculated(i + 1, speed, std::max(acceleration, deceleration), jerk);
            else
                Steps.push_back(step);
        }
        // Also done for steps that were left out, so the following ones keep their place in time.
        start += record->PlanningTime;
        position = record->TargetPosition;
    }
    return !Steps.empty();
}

TMotionPoint TPlotData_Result::At(double aTime) const {
    if (Steps.empty()) return {};
    // Finds the last step begun by aTime: with starts at 0 and 2, time 1.9 gives the first and 2
    // the second. Times before the first step go to the first.
    const auto next = std::ranges::upper_bound(Steps, aTime, {}, &TPlotStep::Start);
    return (next == Steps.begin() ? *next : *std::prev(next)).At(aTime);
}
