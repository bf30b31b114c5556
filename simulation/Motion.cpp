#include "Motion.h"

#include <algorithm>
#include <cmath>

TMotionPhase PhaseToSpeed(double aSpeed, double aAcceleration, double aJerk) {
    if (aSpeed * aJerk >= aAcceleration * aAcceleration) {
        double ramp = aAcceleration / aJerk;
        return {aAcceleration, ramp, aSpeed / aAcceleration - ramp};
    }
    return {std::sqrt(aSpeed * aJerk), std::sqrt(aSpeed / aJerk), 0};
}

double LargestSpeed(double aDistance, double aAcceleration, double aJerk) {
    double ramp = aAcceleration / aJerk;
    double speed = aAcceleration / 2 * (std::sqrt(ramp * ramp + 4 * aDistance / aAcceleration) - ramp);
    return speed >= aAcceleration * ramp ? speed : std::cbrt(aDistance * aDistance * aJerk / 4);
}

TMotion::TMotion(double aDistance, double aSpeed, double aAcceleration, double aDeceleration, double aJerk)
    : Distance(aDistance),
      Speed(aSpeed),
      Jerk(aJerk),
      Start(PhaseToSpeed(aSpeed, aAcceleration, aJerk)),
      Stop(PhaseToSpeed(aSpeed, aDeceleration, aJerk)) {
    ConstantTime = std::max(0.0, (Distance - StartDistance() - StopDistance()) / Speed);
}
