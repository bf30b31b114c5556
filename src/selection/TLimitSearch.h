#pragma once

#include <functional>

#include "selection/TSelectionInput.h"

// When nothing is left: for each input of the load the value next to the present one with which it alone brings systems
// back. Where none does, those that must change together.
class TLimitSearch {
public:
    explicit TLimitSearch(const TSelectionInput& aInput);
    using TQuestion = std::function<bool(const TSelectionInput&)>;
    bool Run(const TQuestion& aIsAnySystemLeft);  // in any thread; false: a choice leaves nothing, whatever the load
    TSelectionInput WithoutLoad() const;
    // The task with the limits found, as minimum or maximum of their inputs; the others have none
    const TMotionTask& Limits() const { return fLimits; }
    const TSelectionInput::TMembers& Together() const { return fTogether; }

private:
    bool FindTogether(const TQuestion& aIsAnySystemLeft);
    struct TTrial {
        TInputValue TMotionTask::*At;
        double Harmless;
        double Factor, Offset;  // of an SI value in the unit that the user reads, where a limit has few digits
    };
    const TSelectionInput fInput;
    TMotionTask fLimits;
    TSelectionInput::TMembers fTogether;
    std::vector<TTrial> fTrials;  // one for each input
};
