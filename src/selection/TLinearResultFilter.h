#pragma once

#include "selection/TLinearFilter.h"

// Filters the simulated combinations of the linear application.
class TLinearResultFilter : public TLinearFilter {
public:
    void ActivateFilterResult(int aFilterType);
    bool CheckZeroResult_Simu();                              // tells the user what empties the result; always true
    void FILTERTIMEANDSTROKES();                              // leaves one stroke of each axis with fixed strokes
    static bool FilterTimeLimitResult(double aPlanningTime);  // s
    static bool FilterTravelTimeMpStep(int aLfdNr, double aTravelTime);
    void FormatResultList(bool aIsFormResultFilter);

private:
    void AddSelection(int aFilterType);  // what the user wants to see
    static void UpdateTimeDeleteList();
};
