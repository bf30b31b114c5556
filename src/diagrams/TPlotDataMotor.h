#pragma once

#include <optional>
#include <vector>

#include <QString>

// A point of the torque-speed diagram. SI units.
struct TOperatingPoint {
    double Speed = 0, Torque = 0;
};

// What the motor of the selected system can do at each speed, as the simulation library has stored it. GUI thread.
class TPlotDataMotor {
public:
    struct TPoint {
        double Drehzahl = 0, M_Nenn_Res = 0, Torque = 0;  // speed, nominal and peak torque
    };
    std::vector<TPoint> Curve;  // by rising speed; empty: not calculated yet

    bool LoadData();                        // false: there is none
    TPoint TorquesAt(double aSpeed) const;  // 0 beyond the end
};

// What the selected system asks of its motor.
std::vector<TOperatingPoint> ReadStepPoints();        // the largest speed and torque of each step
std::optional<TOperatingPoint> ReadEffectivePoint();  // of the cycle; nothing for stepper motors
