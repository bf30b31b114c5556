#include "motion/TMpDiagnosis.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/Numbers.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TUserSelected.h"

namespace {

struct TLimits {
    double Position, Mass, Force;  // position 0: no limit
    double MassTolerance, SpeedTolerance, AccelerationTolerance, AccelerationScale;
};

TLimits ReadLimits() {
    const auto& task = *gMotionTask_Input;
    if (TMpAdaptionCalc::IsRotary())
        return {0, task.MassMomOfInertiaMax.Value, task.ExternalTorqueMaxAbs.Value, 1e-9, 0.1, 100, 1};
    return {
        task.UsableLength.Value, task.MovedMassMax.Value, task.ExternalForceMaxAbs.Value, 0.001, 0.0005, 0.001, 1000};
}

int StrokeFault(const TMotionProfileStep& aStep, double aLimit) {
    if (aStep.AbsolutePosition + 1e-8 < 0 && !TMpAdaptionCalc::IsRotary()) return 3;
    if (aLimit > 0 && aStep.AbsolutePosition - aLimit > 1e-7) return 1;
    return std::abs(aStep.Delta) < 3e-6 ? 2 : 0;
}

int Stroke_vFault(const TMotionProfileStep& aStep) {
    if (aStep.Stroke_v_Empty) return 0;
    if (aStep.Speed_Empty) return 1;
    return std::abs(aStep.Stroke_v()) - 1e-6 >= std::abs(aStep.Delta) ? 2 : 0;
}

int Time_vFault(const TMotionProfileStep& aStep) {
    if (aStep.Time_v_Empty) return 0;
    if (aStep.Speed_Empty) return 1;
    return !aStep.TimeTravel_Empty && aStep.TimeTravel() < aStep.Time_v() ? 2 : 0;
}

// The speed against its limits and against what the displacement allows.
void CheckSpeed(const TMpAdaptionCalc& aCalc, const TLimits& aLimits, const TMotionProfileStep& aStep,
                TMotionProfileStep& aFault) {
    const double speed = aStep.Speed(), tolerance = aLimits.SpeedTolerance;
    if (speed < TMpDiagnosis::SpeedMin() - 1e-6) return aFault.SetSpeed(1);
    if (speed > gFilterOptions->ProductDataSpeedMax + 1e-6) return aFault.SetSpeed(2);
    if (aStep.Stroke_v() != 0 && aStep.Time_v() != 0 &&
        std::abs(speed) - std::abs(aStep.Stroke_v() / aStep.Time_v()) > tolerance)
        return aFault.SetTime_v(3);

    if (!aStep.ManualInput) {
        const double limit = gFilterOptions->ProductDataAccDecMax;
        const double needed = aCalc.TotalDisplacement(aStep.Stroke_v(), speed - tolerance,
                                                      aStep.Acceleration_Empty ? limit : aStep.Acceleration(),
                                                      aStep.Deceleration_Empty ? limit : aStep.Deceleration());
        return aFault.SetSpeed(needed > std::abs(aStep.Delta) ? 3 : 0);
    }

    const auto [acceleration, deceleration] = aCalc.CreateAccDecInputs(aStep);
    const auto jerkOnly = aCalc.AdaptAccToDisplacementJerk(std::abs(aStep.Delta) - std::abs(aStep.Stroke_v()));
    const double reached = std::min(jerkOnly.Acceleration, acceleration);
    const double possible = std::min(
        {jerkOnly.Speed, aCalc.MaxSpeedByAccelDisplaceCalc(aStep.Delta, aStep.Stroke_v(), reached, reached), speed});
    if (std::abs(possible - speed) > tolerance) return aFault.SetSpeed(4);
    // An acceleration is also wrong when the jerk ramps end before it is reached.
    const auto isReached = [&](double aGiven, double aWanted) {
        const double ramp = aCalc.CalcTimeSumJerk(possible, std::min(jerkOnly.Acceleration, aWanted)).OneJerkRamp;
        return std::abs(aStep.Jerk * ramp - aGiven) <= aLimits.AccelerationTolerance;
    };
    if ((!aStep.Acceleration_Empty && !isReached(aStep.Acceleration(), acceleration)) ||
        (!aStep.Deceleration_Empty && !isReached(aStep.Deceleration(), deceleration)))
        aFault.SetSpeed(5);
}

int TimeTravelFault(const TMpAdaptionCalc& aCalc, const TMotionProfileStep& aStep) {
    if (aStep.TimeTravel_Empty) return 0;
    if (aStep.TimeTravel() <= 0) return 2;
    const auto milliseconds = [](double aTime) { return std::trunc(aTime * 1000); };
    return 1.01 * milliseconds(aStep.TimeTravel()) < milliseconds(aCalc.CreateMinTravelTimeSimpleMP(aStep)) ? 1 : 0;
}

int AccelerationFault(const TMpAdaptionCalc& aCalc, const TMotionProfileStep& aStep, double aValue) {
    if (aValue <= 0) return 2;
    if (aValue > TMpAdaptionCalc::AccDecMax()) return 1;
    const double room = std::abs(aStep.Delta) - std::abs(aStep.Stroke_v());
    return aStep.Speed_Empty && aValue > aCalc.AdaptAccToDisplacementJerk(room).Acceleration ? 4 : 0;
}

// Whether the given speed and accelerations together fit the displacement.
void CheckDisplacement(const TMpAdaptionCalc& aCalc, const TLimits& aLimits, const TMotionProfileStep& aStep,
                       TMotionProfileStep& aFault) {
    const double acceleration = aStep.Acceleration(), deceleration = aStep.Deceleration();
    if (acceleration == deceleration) {
        const auto scaled = [&](double aValue) { return RoundHalfAwayFromZero(aValue * aLimits.AccelerationScale); };
        const double needed = aCalc.MaxAccelBySpeedDisplaceCalc(aStep.Delta, aStep.Stroke_v(), aStep.Speed());
        if (scaled(acceleration) >= scaled(needed)) return;
        aFault.SetAcceleration(2);
        aFault.SetDeceleration(2);
    } else if (aCalc.TotalDisplacement(aStep.Stroke_v(), aStep.Speed(), acceleration, deceleration) - 0.001 >
               std::abs(aStep.Delta)) {
        aFault.SetAcceleration(3);
    }
}

}  // namespace

double TMpDiagnosis::SpeedMin() { return TMpAdaptionCalc::IsRotary() ? std::numbers::pi / 30 : 0.001; }

bool TMpDiagnosis::HasFaultCode(const TMotionProfileStep& aFault) {
    return std::max({aFault.StrokeInput, aFault.MovingMass(), aFault.Force, aFault.TimeTravel(), aFault.Speed(),
                     aFault.Stroke_v(), aFault.Time_v(), aFault.Acceleration(), aFault.Deceleration()}) > 0;
}

bool TMpDiagnosis::UpdateMpInputValidity(int aMpStep, TMotionProfileStep& aMotionProfile) {
    auto& faults = gMotionProfileListMgr.FaultList().MpTable;
    if (aMpStep >= int(faults.size())) return true;
    auto& step = aMotionProfile;
    if (step.Speed() == 0) step.Speed_Empty = true;
    if (step.Acceleration() == 0) step.Acceleration_Empty = true;
    if (step.Deceleration() == 0) step.Deceleration_Empty = true;
    MpAdaptionCalc.Jerk = step.Jerk;
    const auto limits = ReadLimits();

    TMotionProfileStep fault;
    fault.Compare_t = faults[aMpStep].Compare_t;
    fault.StrokeInput = StrokeFault(step, limits.Position);
    fault.SetMovingMass(step.MovingMass() - limits.Mass > limits.MassTolerance ? 1 : 0);
    fault.Force = std::abs(step.Force) - std::abs(limits.Force) > 0.001 ? 1 : 0;
    fault.SetStroke_v(Stroke_vFault(step));
    fault.SetTime_v(Time_vFault(step));
    if (!step.Speed_Empty) CheckSpeed(MpAdaptionCalc, limits, step, fault);

    if (!HasFaultCode(fault)) {
        const bool incomplete = step.Speed_Empty || step.Acceleration_Empty || step.Deceleration_Empty;
        fault.Compare_t = step.Compare_t == u"=" && incomplete ? QStringLiteral("1") : QStringLiteral("0");
        fault.SetTimeTravel(TimeTravelFault(MpAdaptionCalc, step));
        if (fault.TimeTravel() != 2) {
            if (!step.Acceleration_Empty)
                fault.SetAcceleration(AccelerationFault(MpAdaptionCalc, step, step.Acceleration()));
            if (!step.Deceleration_Empty)
                fault.SetDeceleration(AccelerationFault(MpAdaptionCalc, step, step.Deceleration()));
        }
        if (!incomplete && !HasFaultCode(fault)) CheckDisplacement(MpAdaptionCalc, limits, step, fault);
    }
    faults[aMpStep] = fault;
    return !HasFaultCode(fault) && fault.Compare_t != u"1";
}

void TMpDiagnosis::VerifyMotionStepInputs() {
    gMotionProfileListMgr.AdjustRows();
    MpAdaptionCalc.UpdateAllMpInputValues();
    if (gDataManager->ReadActiveMp() == TMotionTableType::mtMpRunUpAndContOp) return;
    auto& steps = gMotionProfileListMgr.ActiveMotionProfileList().MpTable;
    for (int i = 0; i < int(steps.size()); ++i) UpdateMpInputValidity(i, steps[i]);
}
