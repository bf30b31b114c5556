#pragma once

#include <optional>

#include "core/GlobalTypes.h"
#include "model/TMotionProfileStep.h"

// An acceleration phase from or to standstill: two equal jerk ramps and constant acceleration between them.
// Without the constant part the acceleration over time is a triangle, else a trapezoid.
struct TMpPhaseTimes {
    double OneJerkRamp = 0;
    double AccConstant = 0;
    double Sum() const { return 2 * OneJerkRamp + AccConstant; }
};

struct TMpAccelerations {
    double Acceleration = 0;
    double Deceleration = 0;
};
struct TMpSpeedAndAcc {
    double Acceleration = 0;
    double Speed = 0;
};
struct TMpAccAndStroke {
    double Acceleration = 0;  // = deceleration
    double Displacement_SpeedConst = 0;
};
struct TMpSpeedAndStroke {
    double Speed = 0;
    double Displacement_SpeedConst = 0;
};

struct TMpParameters {
    double Delta = 0;  // without sign
    double Speed = 0;
    double DisplacementSpeedConst = 0;
    double Acceleration = 0;
    double Deceleration = 0;
    double Jerk = 0;
    double TravelTime = 0;  // without the pause
};
struct TMpDiagramParameters : TMpParameters {
    double PauseTime = 0;
    double PlanningTime = 0;  // travel time and pause
};

// The jerk-limited motion model, and the working copy of one step for the motion calculator.
// Everything is in SI units and uses the object's Jerk: set it from the step first, 0 divides by zero.
class TMpAdaptionCalc {
public:
    double Jerk = 0;
    // From the first AssignMpCalcStep on; its displacement is positive.
    std::optional<TMotionProfileStep> MpStepCopyForCalc;

    // --- formulas

    // Speed gained by a jerk ramp of that duration (CmTime) or up to that acceleration (CmAcceleration).
    double CalcSpeedAfterJerkRamp(TCalcMode aMode, double aValue) const;
    TMpPhaseTimes CalcTimeSumJerk(double aFinalSpeed, double aAcceleration) const;
    double CalculateDisplacementSumAcc(const TMpPhaseTimes& aTimes, double aSpeedMax) const;
    double TimeDisplacement_SpeedConst(double aDisplacement_SpeedConst, double aFinalSpeed) const;
    double TimeSum(double aDisplacement_SpeedConst, double aFinalSpeed, double aAcceleration,
                   double aDeceleration) const;
    double TotalDisplacement(double aDisplacement_SpeedConst, double aFinalSpeed, double aAcceleration,
                             double aDeceleration) const;
    // The highest speed for which both phases fit into what the constant-speed part leaves. That part can also be given
    // as a time.
    double MaxSpeedByAccelDisplaceCalc(double aDisplacement, double aDisplacement_SpeedConst, double aAcceleration,
                                       double aDeceleration, double aTime_SpeedConst = 0) const;
    // The acceleration (= deceleration) that fills it; the speed must not be 0.
    double MaxAccelBySpeedDisplaceCalc(double aDisplacement, double aDisplacement_SpeedConst, double aSpeed) const;

    // The same without the limit of the products; 0: no acceleration does it.
    double AccelerationBySpeedDisplace(double aRoom, double aSpeed) const;
    // Makes the travel time at that speed. Without a constant-speed part it may take less.
    TMpAccAndStroke AdaptAccelAndSpeedDisplace(double aTravelTime, double aDisplacement, double aFinalSpeed) const;

    // The acceleration at which the displacement consists of jerk ramps only, and the speed reached.
    TMpSpeedAndAcc AdaptAccToDisplacementJerk(double aDisplacementInput) const;
    // Makes the travel time with these accelerations. One that is too short isn't reached.
    TMpSpeedAndStroke AdaptSpeedAndSpeedDisplace(double aTravelTime, double aDisplacement, double aAcceleration,
                                                 double aDeceleration) const;

    // --- a whole step

    // The movement with the wanted speed and accelerations, lowered to what the displacement allows.
    TMpParameters CalculateMPparameters(TMpParameters aValues) const;
    // The accelerations to calculate with: one that isn't given follows the other, without both the maximum counts.
    TMpAccelerations CreateAccDecInputs(const TMotionProfileStep& aMotionProfileStep) const;
    TMpParameters CalculateStep(const TMotionProfileStep& aStep) const;
    double CreateMinTravelTimeSimpleMP(const TMotionProfileStep& aMpStepDataForCalc) const;
    // Of the selected step, whose jerk becomes the object's; nothing for a step that doesn't move.
    std::optional<TMpDiagramParameters> CreateDiagramParameters();

    // --- the limit of one input of a step by those that are given

    double HighestSpeed(const TMotionProfileStep& aStep) const;
    double HighestAcceleration(const TMotionProfileStep& aStep) const;
    double LongestStroke_v(const TMotionProfileStep& aStep, double aSpeed) const;  // below 0: the speed is too high

    // --- working copy of the selected step, and the values of a step that depend on others

    void AssignMpCalcStep();  // begins a use of the motion calculator
    void CopyMpCalcStepToMpTableStepSi();
    // Of constant-speed displacement and time one is given, the other one follows it and the speed.
    static void CreateSpeedValueDetails(TMotionProfileStep& aStep, double aNewInput, TMotionProfileGridColumns aMpCol);
    static void SpeedChanged(TMotionProfileStep& aStep);
    void UpdateAllMpInputValues();  // positions and travel-time relations of all steps
    void UpdateCompare_t_MpStep(int aIndex);

    static bool IsRotary();  // the expert application counts as linear
    static double AccDecMax();
    static double SpeedMin();
};
