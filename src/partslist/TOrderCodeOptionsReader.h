#pragma once

#include "partslist/TPARTSLISTITEM.h"

// The rows that the configuration query has found for one component are its options: lists them, and puts the query on
// the one that the user has chosen.
class TOrderCodeOptionsReader {
public:
    static void ReadOrderCodeOptions(IPartsListItem& aItem);
    // On the default when nothing is chosen (false), or the chosen option doesn't exist.
    static bool LocateSapQuzarByOrderCodeOption(const IPartsListItem& aItem);
    // Leaves only what has the fieldbus and the inputs and outputs that the filter asks for. When nothing has: all for a
    // list, else the default, and tells the user.
    static void ManualOverrideProductFeatures(const IPartsListItem& aItem, bool aShowWarning);
};
