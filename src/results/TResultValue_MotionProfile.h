#pragma once

#include "results/TResultValues.h"

// Values of each motion step for its three tables, in the user's unit: the movement at the load (DtMotionProfile), its
// phases (DtDynamicData), and the same seen by the motor (DtProductData).
class TResultValue_MotionProfile : public TResultValues {
    using M = TCalcMode;

public:
    QString TargetPosition(int) const { return Text(10, Current().TargetPosition); }
    QString Stroke(int aStep) const { return Text(10, CalcDisplacement(M::CmAllPhasesOfStep, aStep)); }
    QString MovingMass(int aStep) const { return Text(0, ProfileStep(aStep).MovingMass()); }
    QString ExternalForce(int aStep) const { return Text(2, CalcExternalForce(aStep)); }
    QString Speed(int) const { return Text(22, TResultValues::Speed(Current())); }
    QString Stroke_v(int) const { return Text(10, PhaseDisplacement(Current(), M::CmSpeed)); }
    double Time_v(int aStep) const { return CalcTimeConstSpeed(aStep); }
    QString Time_v_String(int aStep) const { return Time(Time_v(aStep)); }

    QString Acceleration(int) const { return Text(23, TResultValues::Acceleration(Current(), M::CmAcceleration)); }
    QString Deceleration(int) const { return Text(23, TResultValues::Acceleration(Current(), M::CmDeceleration)); }
    QString Stroke_Acc(int) const { return Text(10, PhaseDisplacement(Current(), M::CmAcceleration)); }
    QString Stroke_Dec(int) const { return Text(10, PhaseDisplacement(Current(), M::CmDeceleration)); }
    QString Time_Acc(int) const { return Time(Current().AccelerationTime + CalcOneJerkTime(M::CmAcceleration)); }
    QString Time_Dec(int) const { return Time(Current().DecelerationTime + CalcOneJerkTime(M::CmDeceleration)); }
    QString JerkLinear(int) const { return Text(24, Current().JerkMax_Actuator); }
    QString TravelTime(int) const { return Time(Current().PlanningTime - Current().PauseTime); }
    QString DwellTime(int) const { return Time(Current().PauseTime); }

    QString TargetAngle(int) const { return Revolutions(Current().TargetPosition); }
    QString DisplacementAngle(int aStep) const { return Revolutions(CalcDisplacement(M::CmAllPhasesOfStep, aStep)); }
    QString ExtMassMomentOfInertia(int aStep) const;
    QString ExternalTorque(int aStep) const;
    QString FrictionTorqueMax(int aStep) const;
    QString SpeedAngular(int) const { return Text(122, Current().AngularSpeedMax_Motor); }
    QString AccelerationAngular(int) const { return Text(123, Current().AngularAccelerationMax_Motor); }
    QString DecelerationAngular(int) const { return Text(123, Current().AngularDecelerationMax_Motor); }
    QString JerkAngular(int) const { return Text(124, Current().JerkMax_Motor); }

    TTableHeader ReadTableHeader(TDocuType aDocuType, int aCol) const;

private:
    const TRecord& Current() const { return *fCurrentControllerPosition; }
    static QString Time(double aValue) { return Text(200, aValue); }
    QString Revolutions(double aDisplacement) const;  // of the motor
};
