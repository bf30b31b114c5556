#pragma once

#include <vector>

#include "motion/TMotionCurve.h"

// A motion step as the motion diagram shows it. SI units.
struct TPlotStep {
    double Start = 0, End = 0;  // s, with the pause
    double StartPosition = 0;
    TMotionCurve Curve;

    TMotionPoint At(double aTime) const;
};

// What the motion diagram shows: motion steps one after another. GUI thread.
class TPlotData_Result {
public:
    bool CalcEditedStep();                        // the one selected on the motion-profile page; false: doesn't move
    bool CalcDiagramData(int aSingleResultStep);  // of the selected system, from 1, -1: all; false: there is none
    TMotionPoint At(double aTime) const;          // also between the steps and after the last one
    std::vector<TPlotStep> Steps;
};
