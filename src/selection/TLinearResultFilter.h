#pragma once

#include "selection/TLinearFilter.h"

// Filters the simulated combinations of the linear application.
class TLinearResultFilter : public TLinearFilter {
public:
    TLinearResultFilter();
    void ActivateFilterResult(int aFilterType);
    bool CheckZeroResult_Simu();                             // tells the user what empties the result; always true
    void FILTERTIMEANDSTROKES();                             // leaves one stroke of each axis with fixed strokes
    bool FilterTimeLimitResult(double aPlanningTime) const;  // s
    bool FilterTravelTimeMpStep(int aLfdNr, double aTravelTime) const;
    void FormatResultList(bool aIsFormResultFilter);

private:
    void UpdateTimeDeleteList();
};
