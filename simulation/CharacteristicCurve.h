#pragma once

#include <QByteArray>

struct TComponents;
struct TSystemInput;

// Names of the nine numbers of a point.
inline constexpr char CurveFields[] = "Number;Speed;ContinuousTorque;PeakTorque;Free1;Free2;Free3;Free4;Free5";

// Torque over speed of the system's motor: points of nine numbers, all joined by ";".
QByteArray CharacteristicCurve(const TSystemInput& aInput, const TComponents& aComponents);
