#pragma once

// Displacement and time at constant speed; the speed must not be 0.
struct TZdMathFunction {
    static double GetStroke_V(double aSpeedMax, double aSpeedTime) { return aSpeedMax * aSpeedTime; }
    static double GetTime_V(double aSpeedMax, double aSpeedStroke) { return 1 / aSpeedMax * aSpeedStroke; }
};
