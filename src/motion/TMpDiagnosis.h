#pragma once

#include "core/TInputValue.h"
#include "motion/TMpAdaptionCalc.h"

// Checks the steps of the motion profile against the limits of the application and the physics of the movement.
// Each step has a record of fault codes in the fault list, where its numbers are the codes (0: no fault),
// and, once it is asked for, a hint that says what to change. Texts are keys, translated when shown.
class TMpDiagnosis {
public:
    TMpAdaptionCalc MpAdaptionCalc;  // its working copy is the step that the motion calculator edits

    // --- the table

    // Writes the fault codes of a step and marks what it doesn't give as empty; true: no fault.
    bool UpdateMpInputValidity(int aMpStep, TMotionProfileStep& aMotionProfile);
    // Positions and all steps. The run-up profile is not checked.
    void VerifyMotionStepInputs();
    void UpdateMpInputFaultHint(int aMpStepNo);  // composes it from the fault codes
    static bool HasFaultCode(const TMotionProfileStep& aFault);
    static double SpeedMin();

    // --- the motion calculator; both leave their hint in the working copy

    void VerifyMpInputsAndUpdateHints(int aPageNo);
    // Of the active page. aCalcResult1: acceleration, on page 2 the speed; aCalcResult2: constant-speed displacement.
    // Gives the text for the user, on page 1 followed by "&" and the sign for the travel time.
    QString IsValidMpCalcResult(double aCalcResult1, double aCalcResult2);
};
