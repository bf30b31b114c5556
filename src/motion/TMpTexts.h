#pragma once

#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "motion/TMpAdaptionCalc.h"

// For the hints on movements, in the quantities of the application kind: names, and values with their unit.
namespace TMpTexts {

inline QString SpeedName() {
    return TMpAdaptionCalc::IsRotary() ? QStringLiteral("~AngularSpeed") : QStringLiteral("~Speed");
}
inline QString StrokeName() {
    return TMpAdaptionCalc::IsRotary() ? QStringLiteral("~AngleRot") : QStringLiteral("~Displacement");
}
inline QString ValueText(int aLinear, int aRotary, double aValue, TRounding aRounding) {
    return ::ValueText(TMpAdaptionCalc::IsRotary() ? aRotary : aLinear, aValue, aRounding);
}
inline QString Mass(double aValue, TRounding a = Nearest) { return ValueText(QtyMass, QtyInertia, aValue, a); }
inline QString Force(double aValue, TRounding a = Nearest) { return ValueText(QtyForce, QtyTorque, aValue, a); }
inline QString Stroke(double aValue, TRounding a = Nearest) { return ValueText(QtyLength, QtyAngle, aValue, a); }
inline QString Speed(double aValue, TRounding a = Nearest) { return ValueText(QtySpeed, QtyAngularSpeed, aValue, a); }
inline QString Acceleration(double aValue, TRounding a = Nearest) {
    return ValueText(QtyAcceleration, QtyAngularAcceleration, aValue, a);
}
inline QString Time(double aValue, TRounding a = Nearest) { return ::ValueText(QtyTime, aValue, a); }

inline QString Lines(const QStringList& aLines) {
    return aLines.isEmpty() ? QString() : aLines.join(LineBreak) + LineBreak;
}
}  // namespace TMpTexts
