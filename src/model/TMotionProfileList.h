#pragma once

#include <array>
#include <vector>

#include "model/TMotionProfileStep.h"

class TMotionProfileList {
public:
    static constexpr size_t MostSteps = 100;      // each result holds the values of all steps
    static QString TooManySteps(size_t aCount) {  // for the user
        return QStringLiteral("~DrivingProfile: %1 × ~Step (~Maximal %2)").arg(aCount).arg(MostSteps);
    }
    std::vector<TMotionProfileStep> MpTable;
    bool IsUsersOwn = false;  // of a profile: the user has changed it
    void ResetSteps() { *this = {}; }
};

// The step tables of the program: detailed profile, run-up profile, saved copy.
// Callers name a table through gMotionProfileListMgr.
inline std::array<TMotionProfileList, 3> gMotionProfileLists;
