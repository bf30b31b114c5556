#pragma once

struct TComponents;
struct TSystemInput;

// Torque and current of motor and controller at the system's supply, cable and temperature. Speeds in rad/s.
class TMotorCurves {
public:
    TMotorCurves(const TSystemInput& aInput, const TComponents& aComponents);

    double PeakTorque(double aSpeed) const;
    double ContinuousTorque(double aSpeed) const;
    double Current(double aTorque) const;

    bool IsStepper() const { return fIsStepper; }
    bool IsOpenLoop() const { return fIsOpenLoop; }  // a stepper at constant current
    double EndSpeed() const { return fEndSpeed; }
    double BendSpeed() const;  // where the peak torque begins to fall
    double ControllerCurrent() const { return fControllerCurrent; }
    double ControllerPeakCurrent() const { return fControllerPeakCurrent; }

private:
    bool fIsStepper;
    bool fIsOpenLoop;
    double fControllerCurrent;
    double fControllerPeakCurrent;
    double fVoltageRatio;  // supply to the voltage that the motor's curve holds for
    double fEndSpeed;

    // peak curve: flat, then a straight line to its last point; current line: through rated and peak point
    double fPeakTorque, fBendSpeed, fLastSpeed, fLastTorque;
    double fTorqueAtPeakCurrent;
    double fStandstillTorque, fContinuousSlope;  // N·m per rad/s
    double fRatedTorque, fRatedCurrent, fCurrentSlope;
};
