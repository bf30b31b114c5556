#pragma once

#include "partslist/TPARTSLISTITEM.h"

// The rows that the configuration query has found for one component are its options: lists them, and puts the query on
// the one that the user has chosen.
class TOrderCodeOptionsReader {
public:
    void ReadJqxOrderCodeOptions(IPartsListItem& aItem);
    void ReadAxisOrderCodeOptions(IPartsListItem& aItem);
    void ReadMotorOrderCodeOptions(IPartsListItem& aItem);
    void ReadControlOrderCodeOptions(IPartsListItem& aItem);
    void ReadMountingKitOrdercodeOptions(IPartsListItem& aItem);
    void LocateSapQuzarByOrderCodeOption(TProductFamilyType aFamily, bool aOptionsClicked);
    // Leaves only what has the fieldbus and the inputs and outputs that the filter asks for.
    bool ManualOverrideProductFeatures(int aComponentCode, bool aShowWarning);
};
