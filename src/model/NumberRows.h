#pragma once

#include <span>
#include "model/InputRanges.h"
#include "model/TMotionTask.h"

// The numbers of the inputs, as messages and pages name them.
enum TInputNumber : int {
    InAny = 0,
    InTemperature = 10,
    InAssemblyPosition = 100,
    InMovedMass = 101,
    InInertia = 102,
    InUsableLength = 103,
    InRepetitionAccuracy = 104,
    InForce = 110,
    InTorque = 115,
    InExcentricity = 116,
    InFinalSpeed = 117,
    InMassDistanceX = 121,
    InMassDistanceY = 122,
    InMassDistanceZ = 123,
    InForceDistanceY = 124,
    InForceDistanceZ = 125,
    InTime = 136,  // of the cycle or the run-up, in the same edit
    InVoltageSinglePhase = 150,
    InVoltageThreePhases = 151,
    InServiceLife = 152,
};

// A number of the motion task, with all that others know of it. A new one is a row in the table, and an edit on its page.
struct TTaskInput {
    TInputValue TMotionTask::*At;
    TInputNumber Number;
    int Message;            // brings the value; 0: the edit writes it
    QStringView Name = {};  // in texts: {mass} is the value, {mass.max} its limit
    // When nothing is left, limits are searched that bring systems back.
    double Harmless = -1;              // SI; no system fails because of this value; below 0: it's never to blame
    QStringView Caption = {};          // key; the limit is named
    TInputRange (*Range)() = nullptr;  // what it accepts; null: anything
    THelpMsg RangeHelp = 0;            // says so
    bool ChangesLimits = true;         // of other inputs
};
extern const std::span<const TTaskInput> TaskInputs;

// Any number that the user types.
struct TNumberRow {
    TInputNumber Number;
    int Message;  // as above
    TInputValue* Input;
    TInputRange (*Range)() = nullptr;
};
QList<TNumberRow> NumberRows();  // of the model
TNumberRow NumberRow(const TInputValue& aInput);
