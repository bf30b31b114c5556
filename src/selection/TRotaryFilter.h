#pragma once

#include "selection/TAFILTER.h"
#include "selection/TRotaryStaticCalculation.h"

// Conditions on rotary modules and direct drives.
class TRotaryFilter : public TAFILTER {
public:
    static QString AxisTechnologySQL(int aFilterType);  // 0 and 4 admit both technologies
    static QString GuideDesignSQL();
    static QString GuideTechnologySQL();
    static QString MaxInertiaHorVerSQL(int aMode);  // 1 horizontal, 2 vertical
    static QString MaxTorqueSQL();
    static QString MaxFinalSpeedSQL(int aFilterType);  // 3 axes, 10 to 12 combinations
    static QString RunUpTimeSQL();
    static QString RunUpTorqueSQL();
    static QString RunUpTimeMinSql();  // s, that a combination needs
    void AddAxisTechnologyFilter();    // of the result filter
};
