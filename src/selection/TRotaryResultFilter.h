#pragma once

#include "selection/TRotaryFilter.h"

// Filters the simulated combinations of the rotary application.
class TRotaryResultFilter : public TRotaryFilter {
public:
    TRotaryResultFilter();
    void ActivateFilterResult(int aFilterType);
    bool CheckZeroResult_Simu();                             // tells the user what empties the result; always true
    bool FilterTimeLimitResult(double aPlanningTime) const;  // s
    bool FilterTravelTimeMpStep(int aLfdNr, double aTravelTime) const;
    void FormatResultList(bool aIsFormResultFilter);
};
