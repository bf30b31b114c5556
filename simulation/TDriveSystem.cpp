#include "TDriveSystem.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "SystemInput.h"

namespace {

constexpr double StepperReserve = 0.8;  // against lost steps
constexpr double Pi = std::numbers::pi;

double RatioOr1(double aRatio) { return aRatio > 0 ? aRatio : 1; }

// A limit of 0 is not known and not checked.
double Use(double aValue, double aLimit) { return aLimit > 0 ? std::abs(aValue) / aLimit : 0; }

}  // namespace

TDriveSystem::TDriveSystem(const TSystemInput& aInput, const TComponents& aComponents)
    : Input(aInput), Components(aComponents), Motor(aInput, aComponents) {
    const TAxisData& axis = aComponents.Axis;
    const TGearData& gear = aComponents.Gear;
    const int construction = int(axis.Type) / 1000;
    const int drive = int(axis.Type) / 100 % 10;
    HasAxis = aInput.Axis != 0;
    IsRotary = aInput.Rotary;
    IsBallScrew = !IsRotary && (drive == 2 || drive == 4 || drive == 6);
    IsScrew = IsBallScrew || (!IsRotary && drive == 3);
    HasGuide = !IsRotary && aInput.WithGuide && int(axis.Type) % 100 != 0;

    Stroke = aInput.Stroke;
    if (Stroke <= 0)
        for (const TStepInput& step : aInput.Steps) Stroke = std::max(Stroke, std::abs(step.Target));

    const bool isBelt = drive == 1;
    Radius = IsRotary ? 1 : isBelt ? axis.RodDiameter / 2 : IsScrew ? axis.Lead / (2 * Pi) : axis.Lever;
    AxisRatio = HasAxis ? RatioOr1(axis.Ratio) : 1;
    GearRatio = RatioOr1(aInput.GearRatio > 0 ? aInput.GearRatio : gear.Ratio);
    MotorPerLoad = AxisRatio * GearRatio / Radius;

    fProductMass = IsRotary ? 0 : axis.Mass + axis.MassPerLength * Stroke;
    fAxisInertia = 0;
    if (IsRotary && HasAxis)
        fAxisInertia = axis.ScrewInertia + axis.ModuleInertia * AxisRatio * AxisRatio;
    else if (IsScrew)
        fAxisInertia = axis.ScrewInertia + axis.StrokeInertia * Stroke;
    else if (!IsRotary && isBelt)
        fAxisInertia = axis.PulleyInertiaA + axis.PulleyInertiaB +
                       (construction == 1 ? axis.BeltMass * (2 * Stroke + axis.BeltLength) * Radius * Radius : 0);
    fCouplingInertia = axis.CouplingInertia;
    fGearInertia = gear.InputInertia + gear.OutputInertia;
    fMotorInertia = aComponents.Motor.RotorInertia + aComponents.Motor.BrakeInertia;

    fCouplingFriction = axis.CouplingFriction;
    fGearFriction = gear.Friction;
    fGearLoadFriction = gear.LoadFriction > 0 ? gear.LoadFriction : gear.Efficiency > 0 ? 1 - gear.Efficiency : 0;
    fEccentricTorque =
        IsRotary ? std::abs(std::cos(aInput.AxialAngle) * aInput.EccentricMass * Gravity * aInput.Eccentricity) : 0;
    fSlope = std::sin(aInput.AxialAngle);

    fLargestForce = axis.LargestForce;
    const double freeLength = axis.FreeLength + Stroke;
    if (axis.BucklingFactor > 0 && axis.BucklingSafety > 0 && freeLength > 0) {
        const double force = axis.BucklingFactor * std::pow(Pi, 3) / (axis.BucklingSafety * 64) * axis.Elasticity *
                             std::pow(axis.RodDiameter, 4) / (freeLength * freeLength);
        if (force > 0 && (fLargestForce <= 0 || force < fLargestForce)) fLargestForce = force;
    }
    LoadSpeedLimit = Motor.EndSpeed() / MotorPerLoad;
    if (HasAxis && axis.LargestSpeed > 0) LoadSpeedLimit = std::min(LoadSpeedLimit, axis.LargestSpeed);
}

bool TDriveSystem::IsComplete() const {
    const TMotorData& motor = Components.Motor;
    return Radius > 0 && motor.PeakTorque > 0 && motor.RatedTorque > 0 && motor.StandstillTorque > 0 &&
           motor.RatedSpeed > 0 && motor.RatedCurrent > 0 && Components.Controller.RatedCurrent > 0 &&
           (Motor.IsStepper() || motor.LargestSpeed > 0) && (HasAxis || IsRotary);
}

TStepLoad TDriveSystem::LoadOf(const TStepInput& aStep, double aDirection) const {
    if (IsRotary) return {aStep.Load, 0, aStep.Force, fEccentricTorque};
    return {aStep.Load + fProductMass, aDirection * Gravity * fSlope, aStep.Force, 0};
}

TPhaseLoad TDriveSystem::Phase(const TStepLoad& aLoad, double aAcceleration, double aSpeed) const {
    TPhaseLoad phase;
    phase.Feed = aLoad.Mass * (aAcceleration + aLoad.Gravity) - aLoad.Force;
    phase.Feed += std::copysign(aLoad.Eccentric, phase.Feed);  // the worse of its two directions
    if (!IsRotary) phase.Friction = Components.Axis.Friction + Components.Axis.LoadFriction * std::abs(phase.Feed);
    const double shaftSpeed = aSpeed * AxisRatio / Radius;
    phase.ShaftTorque = (Radius * (phase.Feed + phase.Friction) + fAxisInertia * aAcceleration / Radius) / AxisRatio;
    if (IsRotary && HasAxis)
        phase.ShaftTorque += Components.Axis.ModuleFriction + Components.Axis.ModuleSpeedFriction * shaftSpeed;
    const double coupling =
        phase.ShaftTorque + fCouplingFriction + fCouplingInertia * aAcceleration * AxisRatio / Radius;
    phase.GearTorque = coupling / GearRatio + fGearFriction;
    phase.GearTorque /= 1 - std::copysign(fGearLoadFriction, phase.GearTorque);
    phase.MotorTorque = phase.GearTorque + Components.Motor.Friction + Components.Drive.SpeedFriction * shaftSpeed +
                        (fGearInertia + fMotorInertia) * aAcceleration * MotorPerLoad;
    return phase;
}

// At rest friction helps; half of its moving value counts.
THoldLoad TDriveSystem::Hold(const TStepLoad& aLoad) const {
    THoldLoad hold;
    hold.Feed = std::abs(Phase(aLoad, 0, 0).Feed);
    hold.HoldForce = hold.Feed;
    if (!IsRotary)
        hold.HoldForce =
            std::max(0.0, hold.Feed - Components.Axis.Friction / 2 - Components.Axis.LoadFriction * hold.Feed);
    const double moduleFriction = IsRotary && HasAxis ? Components.Axis.ModuleFriction : 0;
    hold.ShaftTorque = std::max(0.0, Radius * hold.HoldForce / AxisRatio - moduleFriction / 2);
    hold.MotorTorque =
        std::max(0.0, std::max(0.0, hold.ShaftTorque - fCouplingFriction / 2) / GearRatio * (1 - fGearLoadFriction) -
                          (fGearFriction + Components.Motor.Friction) / 2);
    return hold;
}

double TDriveSystem::InertiaFactor(double aMass) const {
    if (fMotorInertia <= 0) return 1;
    const double load = aMass * Radius * Radius + fAxisInertia;
    const double external =
        fGearInertia + (fCouplingInertia + load / (AxisRatio * AxisRatio)) / (GearRatio * GearRatio);
    return (external + fMotorInertia) / fMotorInertia;
}

double TDriveSystem::PermittedPeakTorque(double aMotorSpeed) const {
    return Motor.PeakTorque(aMotorSpeed) * (Motor.IsOpenLoop() ? StepperReserve : Reserve);
}

std::array<double, 5> TDriveSystem::Uses(const TStepLoad& aLoad, double aSpeed, double aAcceleration,
                                         double aDeceleration) const {
    const TAxisData& axis = Components.Axis;
    const double largest = std::max(aAcceleration, aDeceleration);
    const double peakTorque = PermittedPeakTorque(aSpeed * MotorPerLoad);
    double force = 0, shaft = 0, motor = 0;
    for (double acceleration : {aAcceleration, 0.0, -aDeceleration}) {
        const TPhaseLoad phase = Phase(aLoad, acceleration, aSpeed);
        if (HasAxis) {
            force = std::max(force, Use(phase.Feed / RatedRatio(), axis.UsableForce * Reserve));
            if (IsScrew) force = std::max(force, Use(phase.Feed + phase.Friction, fLargestForce * Reserve));
            shaft = std::max(shaft, Use(IsRotary ? phase.Feed : phase.ShaftTorque, axis.LargestTorque));
        }
        shaft = std::max(shaft, Use(phase.GearTorque, Components.Gear.LargestTorque));
        motor = std::max(motor, std::abs(phase.MotorTorque));
    }
    const double acceleration = std::max(HasAxis ? Use(largest, axis.LargestAcceleration) : 0,
                                         Use(largest * MotorPerLoad, Components.Gear.LargestAcceleration));
    return {aSpeed / LoadSpeedLimit, force, acceleration, shaft,
            peakTorque > 0 ? motor / peakTorque : std::numeric_limits<double>::infinity()};
}
