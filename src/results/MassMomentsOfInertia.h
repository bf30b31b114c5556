#pragma once

#include "core/GlobalTypes.h"

// Mass moments of inertia of the selected combination in kg·m², from the current rows of the component tables.
// MiLinearProduct, MiLinearTotal, MiRotary: at the input shaft of the axis. MiLinearTotal takes the load from
// aMassOfStep (rotary applications: an inertia), below 0 the largest one of the motion profile.
// MiExternal: two of these together, seen by the motor. MiRatio: the external one and the motor's to the motor's.
// MiRotaryProduct: of a rotary module itself, at its output.
double CalcMassMomentOfInertia(TMomentOfInertiaType aType, double aInertia1 = 0, double aInertia2 = 0,
                               double aMassOfStep = -1);
double CalcMassMomentOfInertiaMotor();     // rotor and brake
double CalcMassMomOfInertiaMaxAtOutput();  // that a rotary drive may move
