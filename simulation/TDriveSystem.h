#pragma once

#include <array>

#include "TMotorCurves.h"
#include "TProducts.h"

struct TStepInput;

inline constexpr double Gravity = 9.81;
inline constexpr double Reserve = 0.95;  // share of a limit that may be used, as in the product selection

// What a step asks of the drive; forces in the direction of motion. Rotary: inertia and torques at the load.
struct TStepLoad {
    double Mass = 0;       // with the product's own
    double Gravity = 0;    // m/s², positive when the load is lifted
    double Force = 0;      // external, negative acts against the motion
    double Eccentric = 0;  // largest torque of an eccentric load

    bool operator==(const TStepLoad&) const = default;
};

// Forces and torques of one motion phase, positive in the direction of motion.
struct TPhaseLoad {
    double Feed = 0;         // force, or torque at the load
    double Friction = 0;     // of the axis, N
    double ShaftTorque = 0;  // at the input shaft of the axis
    double GearTorque = 0;   // at the input of the gear unit
    double MotorTorque = 0;
};

struct THoldLoad {
    double Feed = 0;
    double HoldForce = 0;  // what is left for the drive after friction
    double ShaftTorque = 0;
    double MotorTorque = 0;
};

enum class TDriveLimit { Speed, Force, Acceleration, ShaftTorque, MotorTorque };

// The constants of one drive system and the way from the load to the motor.
class TDriveSystem {
public:
    TDriveSystem(const TSystemInput& aInput, const TComponents& aComponents);

    bool IsComplete() const;  // all product data are there that a calculation needs

    TStepLoad LoadOf(const TStepInput& aStep, double aDirection) const;
    TPhaseLoad Phase(const TStepLoad& aLoad, double aAcceleration, double aSpeed) const;
    THoldLoad Hold(const TStepLoad& aLoad) const;
    double RatedRatio() const { return IsRotary ? AxisRatio : 1; }  // from the load to where the axis is rated
    double InertiaFactor(double aMass) const;                       // whole inertia seen by the motor to its own

    double PermittedPeakTorque(double aMotorSpeed) const;

    // Share of every limit that a motion uses: 1 = at the limit. Order of TDriveLimit.
    std::array<double, 5> Uses(const TStepLoad& aLoad, double aSpeed, double aAcceleration, double aDeceleration) const;

    const TSystemInput& Input;
    const TComponents& Components;
    TMotorCurves Motor;

    bool HasAxis, IsRotary, IsScrew, IsBallScrew, HasGuide;
    double Stroke;  // m
    double Radius;  // m of travel per rad of the drive element; rotary 1
    double AxisRatio;
    double GearRatio;
    double MotorPerLoad;    // rad of the motor per m or rad of the load
    double LoadSpeedLimit;  // of axis and motor

private:
    double fProductMass;
    double fAxisInertia, fCouplingInertia, fGearInertia, fMotorInertia;
    double fCouplingFriction, fGearFriction, fGearLoadFriction;
    double fEccentricTorque;
    double fSlope;         // sine of the mounting angle
    double fLargestForce;  // of a screw
};
