#pragma once

#include "core/TInputValue.h"
#include "motion/TMpAdaptionCalc.h"

// What the motion calculator answers.
struct TMpCalcAnswer {
    bool IsValid = false;  // else the working copy stays as it is
    QString Text;          // what to change, or what else is possible
    QString Relation;      // of the travel time: "=", or "<=" where a shorter one is possible; invalid: empty
};

// Checks the steps of the motion profile against the limits of the application and the physics of the movement.
// A step keeps the codes of its faults and, once it is asked for, a hint that says what to change. Texts are keys,
// translated when shown.
class TMpDiagnosis {
public:
    TMpAdaptionCalc MpAdaptionCalc;  // its working copy is the step that the motion calculator edits

    // --- the table

    // Writes the fault codes of a step and marks what it doesn't give as empty; true: no fault.
    bool UpdateMpInputValidity(TMotionProfileStep& aStep);
    // Positions and all steps. The run-up profile is not checked.
    void VerifyMotionStepInputs();
    void UpdateMpInputFaultHint(int aMpStepNo);  // composes it from the fault codes

    // --- the motion calculator

    // Completes the working copy from the values that are given on a page: 0 displacement, speed and constant-speed
    // displacement; 1 time, displacement and speed; 2 time, displacement and accelerations.
    TMpCalcAnswer CalcMotionCalcPage(int aPageNo);
};
