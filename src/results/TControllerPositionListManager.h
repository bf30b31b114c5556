#pragma once

#include <QHash>
#include <deque>
#include <memory>

#include "results/TCONTROLLERPOSITIONRESULT.h"

class IZD_Result;

struct TStepMaximum {
    double Value = 0;
    int Step = -1;  // from 0; -1: all values are 0
};
struct TMotionTimes {
    double TravelTime = 0;  // s, without the pauses; -1: the system has no records
    double PauseTime = 0;
    double DutyRatio = 0;  // 1 = 100 %
};

// The motion steps of all simulated systems, and what follows from them for the cycle of the selected system
// (gResultStatus_Input). GUI thread.
// Every question moves Zd_Result to the row of its system and leaves it there: callers go on reading that row.
class TControllerPositionListManager {
public:
    // The import appends system after system, each with its steps in order. Records stay where they are until Reset.
    std::deque<TCONTROLLERPOSITIONRESULT> ListControllerPosResult;
    void Reset();

    // aStep from 0; aSystemId below 0: the selected system. Null when no such system was simulated; to ask for a step
    // that a system doesn't have is a programming error.
    const TCONTROLLERPOSITIONRESULT* GetControllerPositionResult(int aStep, int aSystemId = -1);

    static IZD_Result& LocateSystem(int aSystemId);  // moves Zd_Result

    double UpdateDisplacementSum();  // m or rad
    // Largest amounts, whatever their direction.
    TStepMaximum UpdateMaxFeedForce();            // N
    TStepMaximum UpdateMaxFeedTorqueRot();        // N·m, at the output
    TStepMaximum UpdateInTorqueAxisAtShaftEnd();  // N·m
    double UpdateLoadFactorCtrlMaxCycle();
    double UpdateLoadFactorMotorMaxCycle();
    double ReadTorqueMaxCycle_Motor();  // what the motor can deliver
    double ReadTorqueMaxCycle_Appl();   // what the application needs
    double UpdateConstantTorqueMaxMotor();
    double UpdateMaxAcc_Axis() { return UpdateMaxAccOfStep_Axis(-1); }  // m/s² or rad/s²
    // s; 1e6 without steps. Below 0: of the selected system
    double UpdateMinAccTime(int aSystemId = -1) { return UpdateMinAccTimeOfStep(-1, aSystemId); }
    TMotionTimes UpdateMotionTimes() { return UpdateMotionTimesUpToStep(-1); }

    // Steps of a diagram count from 1; -1: all.
    double UpdateMaxAccOfStep_Axis(int aSelDiagramStep);
    double UpdateMinAccTimeOfStep(int aSelectedDiagramStep, int aSystemId = -1);
    TMotionTimes UpdateMotionTimesUpToStep(int aSelectedDiagramStep);  // of the steps before that one

    double Jerk_CtrlPosRes(int aStep);  // from 0; m/s³ or rad/s³

private:
    using TRecord = TCONTROLLERPOSITIONRESULT;
    struct TSteps {
        size_t First = 0;
        int Count = 0;
    };
    TSteps StepsOf(int aSystemId);
    template<class F>
    void ForEachStep(F aUse, int aSystemId = -1);
    TStepMaximum MaxAmount(std::initializer_list<double TRecord::*> aValues);

    QHash<int, TSteps> fSteps;  // by system
    size_t fIndexed = 0;        // so many records are known to fSteps
};
inline std::unique_ptr<TControllerPositionListManager> gControllerPositionListManager;
