/*
 * Calculates times, distances, speeds and accelerations of jerk-limited movements, and adapts one
 * value to the others. CalcTimeSumJerk splits a speed change into ramps and constant acceleration,
 * and the sums of time and distance build on it. The inverse direction uses a quadratic equation
 * where one exists and bisection otherwise. Jerk must be set to a positive value first, because
 * nearly all formulas divide by it. The limits come from gFilterOptions and gMotionTask_Input, so
 * the methods that apply them need these globals to exist.
 */
#include "motion/TMpAdaptionCalc.h"

#include <cmath>
#include <numbers>

#include "model/TFilterOptions.h"
#include "model/TMotionTask.h"

using enum TCalcMode;

namespace {
// The smaller positive solution of x² + p·x + q = 0, else the larger one; 0 without a solution.
double SolveQuadratic(double p, double q) {
    const double discriminant = p * p / 4 - q;
    if (discriminant < 0) return 0;
    const double root = std::sqrt(discriminant);
    const double far = p > 0 ? -p / 2 - root : -p / 2 + root;  // as a difference the other one would lose its digits
    // The product of both solutions is q, which gives the second one without a subtraction. far is
    // 0 only when p and q are both 0.
    const double near = far == 0 ? 0 : q / far;
    return near > 0 ? near : far;
}
}  // namespace

bool TMpAdaptionCalc::IsRotary() { return gMotionTask_Input->ApplicationType == TApplicationType::AtRot; }

double TMpAdaptionCalc::AccDecMax() {
    return IsRotary() ? gFilterOptions->PossibleAccDecMax : gFilterOptions->ProductDataAccDecMax;
}

double TMpAdaptionCalc::SpeedMin() { return IsRotary() ? std::numbers::pi / 30 : 0.001; }

// aValue is the ramp time for CmTime and the acceleration reached for CmAcceleration; the ramp
// starts with zero acceleration.
double TMpAdaptionCalc::CalcSpeedAfterJerkRamp(TCalcMode aMode, double aValue) const {
    switch (aMode) {
        case CmTime:
            return aValue * aValue * Jerk / 2;
        case CmAcceleration:
            return aValue * aValue / (2 * Jerk);
        default:
            return 0;
    }
}

TMpPhaseTimes TMpAdaptionCalc::CalcTimeSumJerk(double aFinalSpeed, double aAcceleration) const {
    if (aAcceleration == 0) return {};
    // Two ramps alone would already exceed the final speed, so the acceleration is never reached
    // and each ramp brings half the speed. With jerk 10 and acceleration 2, speed 1 gives ramps of
    // 0.2 s and 0.3 s between them; speed 0.1 gives two ramps of 0.1 s and nothing between.
    if (aFinalSpeed - 2 * CalcSpeedAfterJerkRamp(CmAcceleration, aAcceleration) < 0)
        return {std::sqrt(aFinalSpeed / Jerk), 0};
    const double ramp = aAcceleration / Jerk;
    return {ramp, (aFinalSpeed - 2 * CalcSpeedAfterJerkRamp(CmTime, ramp)) / aAcceleration};
}

double TMpAdaptionCalc::CalculateDisplacementSumAcc(const TMpPhaseTimes& aTimes, double aSpeedMax) const {
    const double t = aTimes.OneJerkRamp;
    const double afterRamp = CalcSpeedAfterJerkRamp(CmTime, t);
    const double rampUp = Jerk * t * t * t / 6;
    const double constant = afterRamp * aTimes.AccConstant + (aSpeedMax - 2 * afterRamp) * 0.5 * aTimes.AccConstant;
    // The last ramp mirrors the first: it falls short of full speed by just the distance the first
    // one covers. Ramps of 0.2 s, 0.3 s between them, speed 1 and jerk 10 give 0.0133 + 0.15 +
    // 0.1867 = 0.35.
    const double rampDown = aSpeedMax * t - rampUp;
    return rampDown + (constant + rampUp);
}

double TMpAdaptionCalc::TimeDisplacement_SpeedConst(double aDisplacement_SpeedConst, double aFinalSpeed) const {
    return aFinalSpeed <= 0 ? 0 : aDisplacement_SpeedConst / aFinalSpeed;
}

double TMpAdaptionCalc::TimeSum(double aDisplacement_SpeedConst, double aFinalSpeed, double aAcceleration,
                                double aDeceleration) const {
    return CalcTimeSumJerk(aFinalSpeed, aDeceleration).Sum() +
           (CalcTimeSumJerk(aFinalSpeed, aAcceleration).Sum() +
            TimeDisplacement_SpeedConst(aDisplacement_SpeedConst, aFinalSpeed));
}

double TMpAdaptionCalc::TotalDisplacement(double aDisplacement_SpeedConst, double aFinalSpeed, double aAcceleration,
                                          double aDeceleration) const {
    const double phases = CalculateDisplacementSumAcc(CalcTimeSumJerk(aFinalSpeed, aAcceleration), aFinalSpeed) +
                          CalculateDisplacementSumAcc(CalcTimeSumJerk(aFinalSpeed, aDeceleration), aFinalSpeed);
    // A negative constant part is ignored rather than subtracted.
    return aDisplacement_SpeedConst > 0 ? phases + aDisplacement_SpeedConst : phases;
}

// v²·c/2 + v·((a + d)/(2·J) + t) = room, with c = 1/a + 1/d and t at constant speed
double TMpAdaptionCalc::MaxSpeedByAccelDisplaceCalc(double aDisplacement, double aDisplacement_SpeedConst,
                                                    double aAcceleration, double aDeceleration,
                                                    double aTime_SpeedConst) const {
    const double a = std::abs(aAcceleration), d = std::abs(aDeceleration);
    if (a <= 0 || d <= 0) return 0;
    const double c = 1 / a + 1 / d;
    const double room = std::abs(aDisplacement) - std::abs(aDisplacement_SpeedConst);
    // The equation above is multiplied by 2/c to get the form SolveQuadratic expects. Distance 1,
    // both accelerations 2 and jerk 10 give p = 0.4, q = -2 and a speed of about 1.228.
    return std::min(SolveQuadratic(((a + d) / Jerk + 2 * aTime_SpeedConst) / c, room * -2 / c),
                    gFilterOptions->ProductDataSpeedMax);
}

// v²/a + v·a/J = room
double TMpAdaptionCalc::AccelerationBySpeedDisplace(double aRoom, double aSpeed) const {
    // The smaller solution is the one wanted: it is at most the root of Jerk * aSpeed, so the
    // ramps really reach this acceleration. The result is 0 when the room is too short for the
    // speed at this jerk.
    return aRoom > 0 ? SolveQuadratic(-Jerk * aRoom / aSpeed, Jerk * aSpeed) : 0;
}

double TMpAdaptionCalc::MaxAccelBySpeedDisplaceCalc(double aDisplacement, double aDisplacement_SpeedConst,
                                                    double aSpeed) const {
    const double room = std::abs(aDisplacement) - std::abs(aDisplacement_SpeedConst);
    return std::min(AccelerationBySpeedDisplace(room, aSpeed), AccDecMax());
}

TMpSpeedAndAcc TMpAdaptionCalc::AdaptAccToDisplacementJerk(double aDisplacementInput) const {
    // Bisection for the acceleration that is only just reached, with no constant part between the
    // ramps, where speed = a²/J. Distance 1 and jerk 10 give about 3.684 and speed 1.357, unless
    // the product speed limit is lower. The start values 1 and 0 differ only to let the loop
    // begin.
    double low = 1e-38, high = 1e38, acceleration = 0, possible = 1, wanted = 0;
    for (int i = 0; i < 1000 && std::abs(std::abs(possible) - std::abs(wanted)) > 1e-9; ++i) {
        acceleration = (high + low) * 0.5;
        possible = MaxSpeedByAccelDisplaceCalc(aDisplacementInput, 0, acceleration, acceleration);
        wanted = acceleration * acceleration * (-1 / Jerk) + aDisplacementInput * Jerk / acceleration;
        (possible >= wanted ? high : low) = acceleration;
    }
    return {acceleration, wanted};
}

// Both phases cover half of what constant speed would cover in their time.
TMpAccAndStroke TMpAdaptionCalc::AdaptAccelAndSpeedDisplace(double aTravelTime, double aDisplacement,
                                                            double aFinalSpeed) const {
    // Distance 1, speed 1 and time 1.7 leave 0.3 at constant speed. The other 0.7 gives
    // acceleration 2 at jerk 10. A time above twice distance / speed would make the stroke
    // negative, hence the lower bound.
    const double stroke = std::max(0.0, 2 * aDisplacement - aFinalSpeed * aTravelTime);
    return {AccelerationBySpeedDisplace(aDisplacement - stroke, aFinalSpeed), stroke};
}

// A lower speed always takes longer. When the time is too short, the highest speed comes nearest to it.
TMpSpeedAndStroke TMpAdaptionCalc::AdaptSpeedAndSpeedDisplace(double aTravelTime, double aDisplacement,
                                                              double aAcceleration, double aDeceleration) const {
    const auto constantPart = [&](double aSpeed) {
        return aDisplacement - TotalDisplacement(0, aSpeed, aAcceleration, aDeceleration);
    };
    double low = 0, high = gFilterOptions->ProductDataSpeedMax;
    for (int i = 0; i < 100; ++i) {
        const double speed = (low + high) / 2, stroke = constantPart(speed);
        // The negative stroke is tested first, as TimeSum would take its time off the total. For
        // distance 1, time 1.7, accelerations 2 and jerk 10, speed 1.2 leaves 0.04 and needs only
        // 1.63 s, so it is too fast.
        const bool isTooFast = stroke < 0 || TimeSum(stroke, speed, aAcceleration, aDeceleration) < aTravelTime;
        (isTooFast ? high : low) = speed;
    }
    // low is either 0 or a speed that passed the test, so the phases fit into the distance; high
    // may not.
    return {low, std::max(0.0, constantPart(low))};
}
