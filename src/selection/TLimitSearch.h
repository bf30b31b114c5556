#pragma once

#include <functional>

#include "selection/TSelectionInput.h"

// When nothing is left: for each input of the load the value next to the present one with which it alone brings systems
// back.
class TLimitSearch {
public:
    explicit TLimitSearch(const TSelectionInput& aInput);
    void Run(const std::function<bool(const TSelectionInput&)>& aIsAnySystemLeft);  // in any thread
    // The task with the limits found, as minimum or maximum of their inputs
    const TMotionTask& Limits() const { return fLimits; }

private:
    struct TUnit {
        double Factor, Offset;  // of an SI value in the unit that the user reads, where a limit has few digits
    };
    const TSelectionInput fInput;
    TMotionTask fLimits;
    std::vector<TUnit> fUnits;  // one for each input
};
