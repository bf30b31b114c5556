#include "results/SystemTexts.h"

#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "core/TUnitsOfMeasure.h"
#include "database/IADSDatabase.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IPartslistMgr.h"
#include "model/ModelFunctions.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "partslist/TBillOfMaterials.h"
#include "results/MassMomentsOfInertia.h"
#include "results/ResultTexts.h"
#include "results/TControllerPositionListManager.h"

using namespace Qt::Literals::StringLiterals;
using enum TMomentOfInertiaType;
using enum TPartsListComponent;

namespace {

constexpr double cPerMinute = std::numbers::pi / 30;  // in rad/s
constexpr double cMm = 1e-3, cKgMm2 = 1e-6;

int MotorType() { return gDatabase->GetMotDat()->MotTypAsInteger(); }

// "< 0.001 mm" for what would be nothing but zeros.
QString VisibleValue(int aQuantity, double aValue) {
    const QString tiny = TUnitsOfMeasure::HasValueOnlyHiddenFigures(aQuantity, aValue, true);
    return tiny.isEmpty() ? ValueText(aQuantity, aValue) : tiny;
}
double Result(const QString& aColumn) { return gDatabase->GetZd_Result()->Field_Get(aColumn).GetAsFloat(); }
double Motor(const QString& aStem) { return gDatabase->GetMotDat()->Field_Get(aStem + u"_MOTDAT"_s).GetAsFloat(); }
double Gear(const QString& aStem) { return gDatabase->GetGtrDat()->Field_Get(aStem + u"_GTRDAT"_s).GetAsFloat(); }
QString Mech(const QString& aStem, int aQuantity, double aFactor = 1) {
    return ValueText(aQuantity, MechValue(aStem) * aFactor);
}

}  // namespace

TMotionTexts GetMotionTexts(int aStep) {
    const bool isRotary = IsRotary();
    const int speed = isRotary ? QtyAngularSpeed : QtySpeed,
              acceleration = isRotary ? QtyAngularAcceleration : QtyAcceleration;
    const bool hasPause = MotorType() != Stepper || IsActiveMpDetail();
    TMotionTexts texts;
    const auto setTimes = [&](const TMotionTimes& a) {
        texts.TravelTime = ValueText(QtyTime, a.TravelTime);
        if (!hasPause) return;
        texts.TotalTime = ValueText(QtyTime, a.TravelTime + a.PauseTime);
        texts.PauseTime = ValueText(QtyTime, a.PauseTime);
        texts.DutyRatio = ValueText(QtyPercent, std::abs(a.DutyRatio));
    };
    if (aStep > 0) {
        const auto& r = *gControllerPositionListManager->GetControllerPositionResult(aStep - 1);
        setTimes({r.PlanningTime - r.PauseTime, r.PauseTime, r.DutyRatio});
        texts.Speed = ValueText(speed, std::abs(isRotary ? r.AngularSpeedMax_Axis : r.SpeedMax));
        texts.Acceleration =
            ValueText(acceleration, std::abs(isRotary ? r.AngularAccelerationMax_Axis : r.AccelerationMax));
        texts.Deceleration =
            ValueText(acceleration, std::abs(isRotary ? r.AngularDecelerationMax_Axis : r.DecelerationMax));
        return texts;
    }
    const TMotionTimes times = gControllerPositionListManager->UpdateMotionTimes();
    if (IsRunUp()) {
        texts.TotalTime = ValueText(QtyTime, Result(u"AccelerationTime"_s));
        texts.DutyRatio = ValueText(QtyPercent, times.DutyRatio);
    } else {
        setTimes(times);
    }
    texts.Speed = ValueText(speed, Result(isRotary ? u"AngularSpeedMax_Actuator"_s : u"SpeedMax"_s));
    texts.Acceleration =
        ValueText(acceleration, Result(isRotary ? u"AngularAccelerationMax_Actuator"_s : u"AccelerationMax"_s));
    texts.Deceleration =
        ValueText(acceleration, Result(isRotary ? u"AngularDecelerationMax_Actuator"_s : u"DecelerationMax"_s));
    return texts;
}

static double LargestCurrent() {
    if (MotorType() != Stepper || gDatabase->GetZd_Result()->IsOrvaneControlMode()) return Result(u"CurrentMax"_s);
    const double controller = gDatabase->GetControl()->Field_Get(u"I_NENN_CONTROL"_s).GetAsFloat();
    return qMin(controller, Motor(u"NENNSTROM"_s));  // the controller gives it all the time
}

TDynamicTexts GetDynamicTexts() {
    const bool isRotary = IsRotary(), isStepper = MotorType() == Stepper;
    const auto axis = gPartsList->ItemFromPartslist(PcAxis);
    auto& steps = *gControllerPositionListManager;
    const double ratio = gDatabase->GetGtrDat()->TransmissionAsFloat();
    const double motorSpeed = Result(u"AngularSpeedMax_Motor"_s), motorTorque = Result(u"TorqueMax_Motor"_s);
    // of the axis; without one the motor or its gear unit turns the load itself
    const double shaftTorque = (axis ? steps.UpdateInTorqueAxisAtShaftEnd() : steps.UpdateMaxFeedTorqueRot()).Value;
    TDynamicTexts texts;

    const TMotionTexts motion = GetMotionTexts(-1);
    texts.Speed = motion.Speed;
    texts.Acceleration =
        isRotary ? ValueText(QtyAngularAcceleration, std::max(Result(u"AngularAccelerationMax_Actuator"_s),
                                                              Result(u"AngularDecelerationMax_Actuator"_s)))
                 : ValueText(QtyAcceleration, std::max(Result(u"AccelerationMax"_s), Result(u"DecelerationMax"_s)));
    texts.FeedForce = isRotary ? ValueText(QtyTorque, steps.UpdateMaxFeedTorqueRot().Value)
                               : ValueText(QtyForce, Result(u"ForceMax"_s));
    texts.Jerk = ValueText(isRotary ? QtyAngularJerk : QtyJerk, Result(u"JerkMax_Actuator"_s));
    texts.EmergencyDisplacement = VisibleValue(isRotary ? QtyAngle : QtyLength, ReadEmergencyStopResult(4).Value);
    if (axis) {
        texts.ForceReserve = ValueText(isRotary ? QtyTorque : QtyForce, CalcFeedForceReserve());
        texts.ShaftSpeed = ValueText(QtyAngularSpeed, motorSpeed / ratio);
        texts.ShaftTorque = ValueText(QtyTorque, shaftTorque);
    }

    const double load = CalcMassMomentOfInertia(MiLinearTotal), rotating = CalcMassMomentOfInertia(MiRotary);
    const double external = CalcMassMomentOfInertia(MiExternal, load, rotating);
    if (!isRotary) texts.InertiaLoad = ValueText(QtyInertia, load);
    texts.InertiaRotating = ValueText(QtyInertia, isRotary ? load + rotating : rotating);
    texts.InertiaExternal = ValueText(QtyInertia, external);
    texts.InertiaRatio =
        TUnitsOfMeasure::FloatToStrStdValue(QtyInertia, CalcMassMomentOfInertia(MiRatio, external), false);

    texts.MotorSpeed = ValueText(QtyAngularSpeed, motorSpeed);
    texts.MotorTorque = ValueText(QtyTorque, motorTorque);
    texts.MotorTorqueLosses = ValueText(QtyTorque, motorTorque - shaftTorque / ratio);
    texts.MotorTorqueConstant = ValueText(QtyTorque, steps.UpdateConstantTorqueMaxMotor());
    texts.PowerMax = VisibleValue(QtyPower, Result(u"PowerMax"_s));
    texts.CurrentMax = ValueText(QtyCurrent, LargestCurrent());
    texts.CurrentEmergency = ValueText(QtyCurrent, Result(u"EmergencyCurrent"_s));
    if (!isStepper) {
        texts.MotorTorqueEffective = ValueText(QtyTorque, Result(u"TorqueEffective_Motor"_s));
        texts.PowerEffective = VisibleValue(QtyPower, Result(u"PowerEffective"_s));
        texts.CurrentEffective = ValueText(QtyCurrent, Result(u"CurrentEffective"_s));
    }
    if (isStepper && gDatabase->GetMotDat()->Field_Get(u"MOT_NAME_MOTDAT"_s).GetAsString().contains(u"WNKA-ST")) {
        constexpr double halfSteps = 400. / 60;  // of a turn, by the speed in 1/min that is shown
        texts.HalfStepFrequency =
            ValueText(QtyFrequency, double(RoundHalfAwayFromZero(motorSpeed / cPerMinute)) * halfSteps);
    }
    if (!isStepper || Result(u"R_CHOPPER_CONTROL"_s) != 0)
        texts.BrakingPower = ValueText(QtyPower, Result(u"PowerChopper"_s));
    if (gCommonInputManager->MaterialsList().HasCounterCurrentBrake())
        texts.BrakingEnergy = ValueText(QtyEnergy, Result(u"BrakingEnergyMax"_s));
    else if (MotorType() == ServoAC)
        texts.BrakingEnergy = u"8000 Hz"_s;
    return texts;
}

TAxisTexts GetAxisTexts() {
    const auto axis = gPartsList->ItemFromPartslist(PcAxis);
    if (!axis) return {};
    const bool isRotary = IsRotary();
    TAxisTexts texts;
    texts.UsableForce = isRotary ? Mech(u"F_NUTZ"_s, QtyTorque, MechValue(u"VPNB_I"_s)) : Mech(u"F_NUTZ"_s, QtyForce);
    texts.Acceleration = Mech(u"A_MAX_ZUL"_s, isRotary ? QtyAngularAcceleration : QtyAcceleration);
    texts.Speed = Mech(u"V_MAX_ACHS"_s, isRotary ? QtyAngularSpeed : QtySpeed);
    if (isRotary) {
        texts.Inertia = ValueText(QtyInertia, CalcMassMomentOfInertia(MiRotaryProduct));
        return texts;
    }
    texts.Inertia = SlideInertiaText(CalcMassMomentOfInertia(MiLinearProduct));
    texts.Stroke = Mech(u"MAX_HUB"_s, QtyLength, cMm);
    texts.RepetitionAccuracy = Mech(u"WIEDERHOL"_s, QtyAccuracy, cMm);
    texts.ShaftTorque = Mech(u"M_MAX_K"_s, QtyTorque);
    texts.FeedConstant = FeedConstantText();
    if (axis->IsToothbelt())
        texts.ShaftInertia = ValueText(QtyInertia, (MechValue(u"TRAEG_MOMA"_s) + MechValue(u"TRAEG_MOMB"_s)) * cKgMm2);
    else if (axis->IsScrew())
        texts.ShaftInertia = ValueText(
            QtyInertia, (MechValue(u"TRAEG_SP"_s) + MechValue(u"TRAEG_HUB"_s) * Result(u"DRIVESTROKE_"_s)) * cKgMm2);
    texts.Mx = Mech(u"MX_MAX"_s, QtyTorque);
    texts.My = Mech(u"MY_MAX"_s, QtyTorque);
    texts.Mz = Mech(u"MZ_MAX"_s, QtyTorque);
    texts.Fy = Mech(u"FY_MAX"_s, QtyForce);
    texts.Fz = Mech(u"FZ_MAX"_s, QtyForce);
    return texts;
}

double PlannedTorque() {
    if (MotorType() != Stepper) return Motor(u"BEMESS_MOM"_s);
    const double controller = gDatabase->GetControl()->Field_Get(u"I_NENN_CONTROL"_s).GetAsFloat();
    return Motor(IsClosedLoopLifting() ? u"BEMESS_MOM"_s : u"STIL_MOM"_s) *
           std::min(1.0, controller / Motor(u"NENNSTROM"_s));
}

TMotorTexts GetMotorTexts() {
    const bool isStepper = MotorType() == Stepper;
    const TProductFamilyType family = gPartsList->GetProductFamilyType_Motor();
    const bool hasLargestSpeed =
        family == TProductFamilyType::MtWNKA_ST || family == TProductFamilyType::MtStepperInJqxAxes;
    TMotorTexts texts;
    if (!isStepper || hasLargestSpeed)
        texts.Speed = ValueText(QtyAngularSpeed, Motor(isStepper ? u"DREH_MAX"_s : u"NENN_DREH"_s) * cPerMinute);
    texts.Torque = ValueText(QtyTorque, PlannedTorque());
    texts.Current = ValueText(QtyCurrent, Motor(u"NENNSTROM"_s));
    if (!isStepper) {
        texts.PeakTorque = ValueText(QtyTorque, Motor(u"SPITZ_MOM"_s));
        texts.PeakCurrent = ValueText(QtyCurrent, Motor(u"STROM_MAX"_s));
    }
    texts.Voltage = ValueText(QtyVoltage, Motor(u"STRANGSPAN"_s));
    texts.Inertia = ValueText(QtyInertia, CalcMassMomentOfInertiaMotor());
    if (Motor(u"MASSE_BREM"_s) > 0) texts.BrakeTorque = ValueText(QtyTorque, Motor(u"HM_BREMSE"_s));
    return texts;
}

TGearTexts GetGearTexts() {
    IGtrDat& gear = *gDatabase->GetGtrDat();
    if (!gear.IsGearInclAngledGear()) return {};
    const double ratio = gear.TransmissionAsFloat();
    const double input = std::min(Gear(u"DREH_MOM"_s), Motor(u"SPITZ_MOM"_s) - Motor(u"MRO"_s));
    const double friction = Gear(u"MRO"_s) + Gear(u"MM"_s) * input;
    return {GearRatioToStr(true, ratio), ValueText(QtyPercent, Gear(u"GTR_WIRK"_s)),
            ValueText(QtyTorque, ratio * (input - friction)),
            ValueText(QtyInertia, (Gear(u"TRAEG_GTRA"_s) + Gear(u"TRAEG_GTRB"_s)) * cKgMm2)};
}

TBrakeResistorTexts GetInternalBrakeResistorTexts() {
    if (gCommonInputManager->MaterialsList().HasCounterCurrentBrake()) return {};
    return {{},
            ValueText(QtyResistance, Result(u"R_CHOPPER_CONTROL"_s)),
            ValueText(QtyPower, Result(u"P_NENN_CHOPPER_CONTROL"_s))};
}

TBrakeResistorTexts GetExternalBrakeResistorTexts() {
    const auto item = gPartsList->ItemFromPartslist(PcBrakeResistor);
    if (!item) return {};
    if (item->OrderCode().contains(u"QHWA"))
        return {item->OrderCode(), ValueText(QtyResistance, item->BreakResistanceResistorValue),
                ValueText(QtyPower, item->BreakResistancePowerValue)};
    return {{}, ValueText(QtyResistance, int(Result(u"Chopper"_s))), ValueText(QtyPower, Result(u"PowerChopper"_s))};
}
