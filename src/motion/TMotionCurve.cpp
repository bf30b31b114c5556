/*
 * Builds a movement once as seven phases of constant jerk and then answers for any time from the
 * stored phase starts. The constructor takes the phase lengths from TMpAdaptionCalc and chains the
 * phases, each starting in the state where the last one ended; At finds the phase and integrates
 * from its start.
 */
#include "motion/TMotionCurve.h"

#include <algorithm>

#include "motion/TMpAdaptionCalc.h"

static TMotionPoint Move(const TMotionPoint& aFrom, double aJerk, double t) {
    return {aFrom.Position + t * (aFrom.Speed + t * (aFrom.Acceleration / 2 + t * aJerk / 6)),
            aFrom.Speed + t * (aFrom.Acceleration + t * aJerk / 2), aFrom.Acceleration + t * aJerk};
}

TMotionCurve::TMotionCurve(double aDistance, double aSpeed, double aAcceleration, double aDeceleration, double aJerk)
    : fDistance(aDistance) {
    // Such input leaves all phase starts at 0, so At jumps from 0 to the full distance right after
    // time 0.
    if (aDistance == 0 || aSpeed <= 0 || aAcceleration <= 0 || aDeceleration <= 0 || aJerk <= 0) return;
    TMpAdaptionCalc formulas;
    formulas.Jerk = aJerk;
    const TMpPhaseTimes up = formulas.CalcTimeSumJerk(aSpeed, aAcceleration);
    const TMpPhaseTimes down = formulas.CalcTimeSumJerk(aSpeed, aDeceleration);
    // A phase from or to standstill runs at half the speed on average.
    const double constant = std::max(0.0, std::abs(aDistance) / aSpeed - (up.Sum() + down.Sum()) / 2);

    // With distance 1, speed 1, both accelerations 2 and jerk 10, each speed change takes 0.7 s,
    // which leaves 1 - 0.7 = 0.3 s at constant speed and 1.7 s in all.
    const double direction = aDistance < 0 ? -1 : 1;
    const std::array<double, PhaseCount> times{up.OneJerkRamp,   up.AccConstant,   up.OneJerkRamp,  constant,
                                               down.OneJerkRamp, down.AccConstant, down.OneJerkRamp};
    constexpr std::array<int, PhaseCount> jerks{1, 0, -1, 0, -1, 0, 1};
    TMotionPoint point;
    for (int i = 0; i < PhaseCount; ++i) {
        fAtStart[i] = point;
        // Signing the jerk is enough for a backward movement, since position, speed and
        // acceleration all grow from it out of zero.
        fJerk[i] = direction * jerks[i] * aJerk;
        fStart[i + 1] = fStart[i] + times[i];
        point = Move(point, fJerk[i], times[i]);
    }
}

TMotionPoint TMotionCurve::At(double aTime) const {
    if (aTime <= 0) return {};
    if (aTime >= TravelTime()) return {fDistance, 0, 0};
    // The first start later than aTime ends the wanted phase, hence the - 1. Phases of length 0
    // are skipped, as their start equals the next one.
    const int phase = int(std::upper_bound(fStart.begin(), fStart.end(), aTime) - fStart.begin()) - 1;
    return Move(fAtStart[phase], fJerk[phase], aTime - fStart[phase]);
}
