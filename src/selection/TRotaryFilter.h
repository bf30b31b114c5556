#pragma once

#include "selection/TRotaryStaticCalculation.h"

// Conditions on rotary modules and direct drives.
class TRotaryFilter {
public:
    static QString AxisTechnologySQL(int aTechnology);  // bits: 2 direct drive, 4 rotary module
    static QString GuideDesignSQL();
    static QString GuideTechnologySQL();
    static QString MaxInertiaHorVerSQL(const TSelectionInput& aInput, int aMode);  // 1 horizontal, 2 vertical
    static QString MaxTorqueSQL(const TSelectionInput& aInput);
    static QString MaxFinalSpeedSQL(const TSelectionInput& aInput, int aFilterType);  // 3 axes, 10 to 12 combinations
    // The final speed is reached in that time.
    static QString RunUpTorqueSQL(const TSelectionInput& aInput, double aTime);
};
