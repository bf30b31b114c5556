#pragma once

#include "selection/TSelectionInput.h"

// Conditions on linear axes, most of them as patterns of the drive-type code.
class TLinearFilter {
public:
    static QString AxisConstructionSQL(const TSelectionInput& aInput);
    static QString AxisTechnologySQL(const TSelectionInput& aInput, int aFilterType);
    static QString GuideDesignSQL(const TSelectionInput& aInput, int aFilterType);
    static QString GuideTechnologySQL(const TSelectionInput& aInput, int aFilterType);
    static QString ProductMatrixGuideSQL(const TSelectionInput& aInput);
    static QString MountingKitTechnologySQL(const TSelectionInput& aInput);
    static QString RepetitionAccuracySQL(const TSelectionInput& aInput);
    static QString StrokeSQL(const TSelectionInput& aInput);
    // Whether the axis-data query holds axes of a picture group, 1 to 4; for an expert whether his axis belongs to it.
    static bool ReadValidDrvType(int aImageType);
};
