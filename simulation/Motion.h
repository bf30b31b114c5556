#pragma once

// One jerk-limited phase between standstill and a speed: a ramp up to the acceleration, a constant part, a ramp down.
// Metres or radians, and seconds.
struct TMotionPhase {
    double Acceleration = 0;  // really reached; less than asked for when the speed is reached before
    double RampTime = 0;
    double ConstantTime = 0;

    double Time() const { return 2 * RampTime + ConstantTime; }
};

TMotionPhase PhaseToSpeed(double aSpeed, double aAcceleration, double aJerk);

// Largest speed whose two equal phases need at most the distance.
double LargestSpeed(double aDistance, double aAcceleration, double aJerk);

// The motion of one step: acceleration, constant speed, deceleration, pause.
struct TMotion {
    double Distance = 0;
    double Speed = 0;
    double Jerk = 0;
    double PauseTime = 0;
    double ConstantTime = 0;
    TMotionPhase Start;
    TMotionPhase Stop;

    TMotion() = default;
    TMotion(double aDistance, double aSpeed, double aAcceleration, double aDeceleration, double aJerk);

    double StartDistance() const { return Speed * Start.Time() / 2; }
    double ConstantDistance() const { return Speed * ConstantTime; }
    double StopDistance() const { return Speed * Stop.Time() / 2; }
    double TravelTime() const { return Start.Time() + ConstantTime + Stop.Time(); }
    double TotalTime() const { return TravelTime() + PauseTime; }
};
