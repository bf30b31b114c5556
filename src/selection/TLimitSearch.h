#pragma once

#include "model/TMotionTask.h"

// When nothing is left: for each input of the load the value next to the present one with which it alone brings systems
// back. The caller tries the values: while (Next()) Answer(…).
class TLimitSearch {
public:
    bool Next();                               // false: all are found
    void Enter(TMotionTask& aTask) const;      // the value to be tried
    void Answer(bool aIsAnySystemLeft);        // with it
    void SetLimits(TMotionTask& aTask) const;  // those found, as minimum or maximum of their inputs

private:
    // In the user's unit, where a limit has few digits.
    double fGood = 0, fBad = 0, fTried = 0;
    bool fIsGoodKnown = false;
    size_t fInput = 0;
    QVector<std::pair<size_t, double>> fLimits;  // SI
};
