#pragma once

#include "selection/TAFILTER.h"

// Conditions on linear axes, most of them as patterns of the drive-type code.
class TLinearFilter : public TAFILTER {
public:
    static QString AxisConstructionSQL();
    static QString AxisTechnologySQL(int aFilterType);
    static QString GuideDesignSQL(int aFilterType);
    static QString GuideTechnologySQL(int aFilterType);
    static QString ProductMatrixGuideSQL();
    static QString MountingKitTechnologySQL();
    static QString RepetitionAccuracySQL();
    static QString StrokeSQL();
    void AddDrvTypConditions(int aFilterType);  // the first four
    // Leaves the axes of one picture group in the axis list; aImageType 1 to 4.
    static void ReadValidDrvType(int aImageType);
};
