#pragma once

// Answers for the side on which the asking control lives. aInputKind: 20 to 22 the result filter, others the selection.
struct TAdapterInput {
    static int GetGuideDesign(int aInputKind);      // -1: no application loaded, or no results yet
    static int GetGuideTechnology(int aInputKind);  // likewise
    static int GetProductState(int aInputKind);     // likewise -99
    static double GetAngle();                       // axial mounting position, rad
    static bool IsGantry();                         // false in rotary applications, as the next one
    static bool WithScrew(int aInputKind);          // a screw technology is chosen
    static bool WithBallScrew();                    // for the selection, which then asks for its service life
};
