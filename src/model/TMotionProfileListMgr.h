#pragma once

#include "core/GlobalTypes.h"
#include "model/TMotionProfileList.h"

// Decides which step table a caller means. The active table is the run-up profile or the detailed one,
// as the motion task says. An index outside a table raises std::out_of_range.
class TMotionProfileListMgr {
public:
    TMotionProfileList& SavedList();
    // mtMpNone: the selected profile; mtMpRunUpAndContOp: run-up; everything else: detailed
    TMotionProfileList& ActiveMotionProfileList(TMotionTableType aMpMode = TMotionTableType::mtMpNone);

    // aMpTypeEnum: profile number of a project file; below 0 the selected profile. One that names no
    // profile gives an empty step.
    TMotionProfileStep CopyMpStep(int aStepNo, int aMpTypeEnum = -1);
    // all but jerk (the target gets the default of its mass) and message text
    void CopyMpStepValues(const TMotionProfileStep& aMpStepSource, TMotionProfileStep& aMpStepTarget);
    TMotionProfileStep& getMpStepSI(int aMpStepNo);  // of the active table; valid until the table changes its length

    int GetStepCount();                          // of the active table
    int GetStepCount(int aMpTypeEnum);           // profile number of a project file
    int GetStepCount(TMotionTableType aMpType);  // mtMpDetail, mtMpRunUpAndContOp; others 0

    static bool IsEqual(const TMotionProfileList& a, const TMotionProfileList& b);  // but for jerk, faults and hints
    bool IsModified();  // the active table differs from the saved copy

    void ResetMpDetailedLists();  // detailed profile, saved copy
    void ResetMpRunUpLists();
    void ResetMpLists();

    // Position and displacement of a step from its input and the step before it: call in ascending order. When the
    // direction turns, the force keeps its relation to it.
    double StartOfStep(TMotionTableType aMpMode, int aIndex);
    void UpdateDelta_MpStep(TMotionTableType aMpMode, int aIndex);
};
inline TMotionProfileListMgr gMotionProfileListMgr;
