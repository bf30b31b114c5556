#pragma once

#include "selection/TRotaryFilter.h"

// Filters the simulated combinations of the rotary application.
class TRotaryResultFilter : public TRotaryFilter {
public:
    void ActivateFilterResult(int aFilterType);
    bool CheckZeroResult_Simu();                              // tells the user what empties the result; always true
    static bool FilterTimeLimitResult(double aPlanningTime);  // s
    static bool FilterTravelTimeMpStep(int aLfdNr, double aTravelTime);
    void FormatResultList(bool aIsFormResultFilter);
};
