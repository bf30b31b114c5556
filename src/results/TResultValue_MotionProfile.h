#pragma once

#include "results/TResultValues.h"

// Values of each motion step for its three tables, in the user's unit: the movement at the load (DtMotionProfile), its
// phases (DtDynamicData), and the same seen by the motor (DtProductData).
class TResultValue_MotionProfile : public TResultValues {
    using M = TCalcMode;

public:
    QString TargetPosition(int aStep) const { return Text(10, StepRecord(aStep).TargetPosition); }
    QString Stroke(int aStep) const { return Text(10, CalcDisplacement(M::CmAllPhasesOfStep, aStep)); }
    QString MovingMass(int aStep) const { return Text(0, ProfileStep(aStep).MovingMass()); }
    QString ExternalForce(int aStep) const { return Text(2, CalcTotalLoadForce(M::CmSpeed, aStep)); }  // and weight
    QString Speed(int aStep) const { return Text(22, TResultValues::Speed(StepRecord(aStep))); }
    QString Stroke_v(int aStep) const { return Text(10, PhaseDisplacement(StepRecord(aStep), M::CmSpeed)); }
    double Time_v(int aStep) const { return CalcTimeConstSpeed(aStep); }
    QString Time_v_String(int aStep) const { return Time(Time_v(aStep)); }

    QString Acceleration(int aStep) const {
        return Text(23, TResultValues::Acceleration(StepRecord(aStep), M::CmAcceleration));
    }
    QString Deceleration(int aStep) const {
        return Text(23, TResultValues::Acceleration(StepRecord(aStep), M::CmDeceleration));
    }
    QString Stroke_Acc(int aStep) const { return Text(10, PhaseDisplacement(StepRecord(aStep), M::CmAcceleration)); }
    QString Stroke_Dec(int aStep) const { return Text(10, PhaseDisplacement(StepRecord(aStep), M::CmDeceleration)); }
    QString Time_Acc(int aStep) const {
        return Time(StepRecord(aStep).AccelerationTime + CalcOneJerkTime(M::CmAcceleration, aStep));
    }
    QString Time_Dec(int aStep) const {
        return Time(StepRecord(aStep).DecelerationTime + CalcOneJerkTime(M::CmDeceleration, aStep));
    }
    QString JerkLinear(int aStep) const { return Text(24, StepRecord(aStep).JerkMax_Actuator); }
    QString TravelTime(int aStep) const { return Time(StepRecord(aStep).PlanningTime - StepRecord(aStep).PauseTime); }
    QString DwellTime(int aStep) const { return Time(StepRecord(aStep).PauseTime); }

    QString TargetAngle(int aStep) const { return Revolutions(StepRecord(aStep).TargetPosition); }
    QString DisplacementAngle(int aStep) const { return Revolutions(CalcDisplacement(M::CmAllPhasesOfStep, aStep)); }
    QString ExtMassMomentOfInertia(int aStep) const { return Text(100, ExternalInertia(aStep)); }
    QString ExternalTorque(int aStep) const;
    QString FrictionTorqueMax(int aStep) const;
    QString SpeedAngular(int aStep) const { return Text(122, StepRecord(aStep).AngularSpeedMax_Motor); }
    QString AccelerationAngular(int aStep) const { return Text(123, StepRecord(aStep).AngularAccelerationMax_Motor); }
    QString DecelerationAngular(int aStep) const { return Text(123, StepRecord(aStep).AngularDecelerationMax_Motor); }
    QString JerkAngular(int aStep) const { return Text(124, StepRecord(aStep).JerkMax_Motor); }

    TTableHeader ReadTableHeader(TDocuType aDocuType, int aCol) const;

private:
    static QString Time(double aValue) { return Text(200, aValue); }
    QString Revolutions(double aDisplacement) const;  // of the motor
};
