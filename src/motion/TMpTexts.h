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
inline QString ValueText(int aLinear, int aRotary, double aValue) {
    return TUnitsOfMeasure::FloatToStrStdValueAndQty(TMpAdaptionCalc::IsRotary() ? aRotary : aLinear, aValue);
}
inline QString Mass(double aValue) { return ValueText(0, 100, aValue); }
inline QString Force(double aValue) { return ValueText(2, 101, aValue); }
inline QString Stroke(double aValue) { return ValueText(10, 110, aValue); }
inline QString Speed(double aValue) { return ValueText(22, 122, aValue); }
inline QString Acceleration(double aValue) { return ValueText(23, 123, aValue); }
inline QString Time(double aValue) { return ValueText(200, 200, aValue); }

inline QString Lines(const QStringList& aLines) {
    return aLines.isEmpty() ? QString() : aLines.join(LineBreak) + LineBreak;
}
}  // namespace TMpTexts
