#pragma once

#include <cmath>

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
// A limit is rounded to the side on which the shown value works.
enum TSide { Nearest, AtLeast, AtMost };
inline QString ValueText(int aLinear, int aRotary, double aValue, TSide aSide = Nearest) {
    const int quantity = TMpAdaptionCalc::IsRotary() ? aRotary : aLinear;
    double value = TUnitsOfMeasure::ConvertSiValueIntoDefaultView(quantity, aValue);
    const double scale = std::pow(10, QuantityOf(quantity).Decimals), rounding = 1e-6;
    if (aSide == AtLeast) value = std::ceil(value * scale - rounding) / scale;
    if (aSide == AtMost) value = std::floor(value * scale + rounding) / scale;
    return TUnitsOfMeasure::FloatToStrStdValueAndQty(quantity, value, false);
}
inline QString Mass(double aValue) { return ValueText(0, 100, aValue); }
inline QString Force(double aValue) { return ValueText(2, 101, aValue); }
inline QString Stroke(double aValue, TSide aSide = Nearest) { return ValueText(10, 110, aValue, aSide); }
inline QString Speed(double aValue, TSide aSide = Nearest) { return ValueText(22, 122, aValue, aSide); }
inline QString Acceleration(double aValue, TSide aSide = Nearest) { return ValueText(23, 123, aValue, aSide); }
inline QString Time(double aValue, TSide aSide = Nearest) { return ValueText(200, 200, aValue, aSide); }

inline QString Lines(const QStringList& aLines) {
    return aLines.isEmpty() ? QString() : aLines.join(LineBreak) + LineBreak;
}
}  // namespace TMpTexts
