#pragma once

#include <array>

struct TMotionPoint {
    double Position = 0, Speed = 0, Acceleration = 0;
};

// A jerk-limited movement from standstill to standstill over time: jerk ramp, constant acceleration, jerk ramp, constant
// speed, and the three of the deceleration. SI units; only the distance has a sign, the values must be the ones reached.
class TMotionCurve {
public:
    TMotionCurve() = default;
    TMotionCurve(double aDistance, double aSpeed, double aAcceleration, double aDeceleration, double aJerk);

    TMotionPoint At(double aTime) const;  // standstill before the start and after the end

    static constexpr int PhaseCount = 7;
    double PhaseStart(int aPhase) const { return fStart[aPhase]; }  // s; PhaseCount: the end of the movement
    double AccelerationTime() const { return fStart[3]; }
    double TravelTime() const { return fStart[PhaseCount]; }

private:
    double fDistance = 0;
    std::array<double, PhaseCount + 1> fStart{};
    std::array<double, PhaseCount> fJerk{};
    std::array<TMotionPoint, PhaseCount> fAtStart{};
};
