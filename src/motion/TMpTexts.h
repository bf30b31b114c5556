#pragma once

#include <utility>

#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "motion/TMpAdaptionCalc.h"

// For the hints on movements, in the quantities of the application kind: names, and values with their unit.
namespace TMpTexts {

inline QString ColumnName(TMotionProfileGridColumns aColumn) {  // of the step table
    static constexpr std::pair<const char*, const char*> names[] = {{"~LfdNo", "~LfdNo"},
                                                                    {"~Mode", "~Mode"},
                                                                    {"~Displacement", "~TargetAngle"},
                                                                    {"~MovedMass", "~MomentOfInertia"},
                                                                    {"~Force", "~Torque"},
                                                                    {"<=,=", "<=,="},
                                                                    {"~Time", "~Time"},
                                                                    {"~Speed", "~AngularSpeed"},
                                                                    {"~DisplacementV", "~AngleSpeed"},
                                                                    {"~TimeV", "~TimeN"},
                                                                    {"~Acceleration", "~Acceleration"},
                                                                    {"~Deceleration", "~Deceleration"},
                                                                    {"~Pause", "~Pause"},
                                                                    {"Y-~Direction", ""},
                                                                    {"Z-~Direction", ""}};
    const auto& [linear, rotary] = names[int(aColumn)];
    return QString::fromLatin1(TMpAdaptionCalc::IsRotary() ? rotary : linear);
}
inline QString SpeedName() { return ColumnName(TMotionProfileGridColumns::MpColSpeed); }
inline QString StrokeName() {
    return TMpAdaptionCalc::IsRotary() ? QStringLiteral("~AngleRot") : QStringLiteral("~Displacement");
}
inline QString ValueText(int aLinear, int aRotary, double aValue, TRounding aRounding) {
    return ::ValueText(TMpAdaptionCalc::IsRotary() ? aRotary : aLinear, aValue, aRounding);
}
inline QString Mass(double aValue, TRounding a = Nearest) { return ValueText(QtyMass, QtyInertia, aValue, a); }
inline constexpr int Decimals = 3;  // of the step table
inline QString Force(double aValue, TRounding a = Nearest) {
    return ::ValueText(TMpAdaptionCalc::IsRotary() ? QtyTorque : QtyForce, aValue, a, Decimals);
}
inline QString Stroke(double aValue, TRounding a = Nearest) { return ValueText(QtyLength, QtyAngle, aValue, a); }
inline QString Speed(double aValue, TRounding a = Nearest) { return ValueText(QtySpeed, QtyAngularSpeed, aValue, a); }
inline QString Acceleration(double aValue, TRounding a = Nearest) {
    return ValueText(QtyAcceleration, QtyAngularAcceleration, aValue, a);
}
inline QString Time(double aValue, TRounding a = Nearest) { return ::ValueText(QtyTime, aValue, a); }

// A text that speaks of displacement or speed; for angles there is another one.
inline QString OfKind(const QString& aKey) { return TMpAdaptionCalc::IsRotary() ? aKey + "Rot" : aKey; }

inline QString Lines(const QStringList& aLines) {
    return aLines.isEmpty() ? QString() : aLines.join(LineBreak) + LineBreak;
}
}  // namespace TMpTexts
