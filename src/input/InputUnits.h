#pragma once

#include "core/TInputValue.h"

// The numeric inputs of the pages by their number, each with the unit in which the user reads and enters it:
// 10 ambient temperature, 12 pause time, 13 duty ratio, 100 axial mounting position, 101 moved mass, 102 mass moment of
// inertia, 103 usable length, 104 repetition accuracy, 110 external force, 115 external torque, 116 eccentricity,
// 117 final speed, 121 to 123 distance of the mass (x, y, z), 124 and 125 distance of the force (y, z), 136 total time,
// 150 and 151 servo voltage (single-phase, three-phase), 152 service life of the ball screw, 200 to 205 motion
// calculator, 300 stroke reserve, 301 order length.
TInputValue* InputByNumber(int aControlNo);  // null: unknown, or without an axis in the parts list

QString GetScaleUnit(int aControlNo);      // "mm"
QString GetNextScaleUnit(int aControlNo);  // changes to the next unit
double ReadScaleFactor(int aControlNo);    // display value = SI value × factor; -1: unknown

void UpdateScaleList();  // every input takes the default unit of the user's unit system
