#pragma once

#include <QString>

// What the selected system does and what its parts can do: the same texts, with their units, on the details page and in
// the report. Empty: the system has nothing like it. Zd_Result and the component tables stand on the system.

struct TMotionTexts {
    QString TotalTime, TravelTime, PauseTime, DutyRatio, Speed, Acceleration, Deceleration;
};
TMotionTexts GetMotionTexts(int aStep);  // simulated step from 1, -1: the whole profile

struct TDynamicTexts {
    // at the load
    QString Speed, Acceleration, FeedForce, ForceReserve, Jerk, EmergencyDisplacement;
    // at the shaft of the axis
    QString ShaftSpeed, ShaftTorque;
    QString InertiaLoad, InertiaRotating, InertiaExternal, InertiaRatio;  // rotary: Rotating includes the load
    QString MotorSpeed, HalfStepFrequency, MotorTorque, MotorTorqueLosses, MotorTorqueConstant, MotorTorqueEffective;
    QString PowerMax, PowerEffective, CurrentMax, CurrentEffective, CurrentEmergency;
    QString BrakingPower;   // mean value
    QString BrakingEnergy;  // servo motors AC: the frequency of the controller
};
TDynamicTexts GetDynamicTexts();

struct TAxisTexts {
    QString Stroke, RepetitionAccuracy, UsableForce, Acceleration, Speed, Inertia;
    QString ShaftTorque, ShaftInertia, FeedConstant;  // pinion or screw
    QString Mx, My, Mz, Fy, Fz;                       // permitted for the guide
};
TAxisTexts GetAxisTexts();

struct TMotorTexts {
    QString Speed, Torque, PeakTorque, Current, PeakCurrent, Voltage, Inertia, BrakeTorque;
};
TMotorTexts GetMotorTexts();
double PlannedTorque();  // of the motor: rated, or what a stepper motor holds with the current of its controller

struct TGearTexts {
    QString Ratio, Efficiency, Torque, Inertia;  // Torque: at the output, with this motor
};
TGearTexts GetGearTexts();

struct TBrakeResistorTexts {
    QString OrderCode;  // empty: not in the catalogue, the values are what the user has to look for
    QString Resistance, Power;
};
TBrakeResistorTexts GetInternalBrakeResistorTexts();
TBrakeResistorTexts GetExternalBrakeResistorTexts();
