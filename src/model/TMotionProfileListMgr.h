#pragma once

#include "core/GlobalTypes.h"
#include "model/TMotionProfileList.h"

// Decides which step table a caller means. The active SI table is the run-up profile or the detailed one,
// as the motion task says. An index outside a table raises std::out_of_range.
class TMotionProfileListMgr {
public:
    TMotionProfileList& ActiveDetailedViewList();
    TMotionProfileList& FaultList();
    TMotionProfileList& SavedList();
    void AdjustRows();  // as many rows in view and fault list as the active SI table has steps
    // mtMpNone: the selected profile; mtMpRunUpAndContOp: run-up; everything else: detailed
    TMotionProfileList& ActiveMotionProfileList(TMotionTableType aMpMode = TMotionTableType::mtMpNone);

    // aMpTypeEnum: profile number of a project file, only with MpTtSi; below 0 the selected profile.
    // A number that names no profile gives an empty step.
    TMotionProfileStep CopyMpStep(TMpTableType aMpTableType, int aStepNo, int aMpTypeEnum = -1);
    // all but jerk (the target gets the default of its mass) and message text
    void CopyMpStepValues(const TMotionProfileStep& aMpStepSource, TMotionProfileStep& aMpStepTarget);
    TMotionProfileStep& getMpStepSI(int aMpStepNo);  // of the active SI table; valid until the table changes its length

    int GetStepCount();                          // of the active SI table
    int GetStepCount(int aMpTypeEnum);           // profile number of a project file
    int GetStepCount(TMotionTableType aMpType);  // mtMpDetail, mtMpRunUpAndContOp; others 0

    static bool IsEqual(const TMotionProfileList& a, const TMotionProfileList& b);  // but for jerk and hints
    bool IsModified();  // the active SI table differs from the saved copy

    void ResetView();
    void ResetFaults();
    void ResetMpDetailedLists();  // detailed profile, saved copy, view, faults
    void ResetMpRunUpLists();     // run-up profile, view, faults
    void ResetMpLists();

    // Position and displacement of a step from its input and the step before it: call in ascending order. When the
    // direction turns, the force keeps its relation to it.
    double StartOfStep(TMotionTableType aMpMode, int aIndex);
    void UpdateDelta_MpStep(TMotionTableType aMpMode, int aIndex);
};
inline TMotionProfileListMgr gMotionProfileListMgr;
