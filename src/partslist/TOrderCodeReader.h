#pragma once

#include "partslist/TORDERLENGTH.h"

// Finds the row of the configuration table that a component of the selected system is ordered by. The configuration
// query stays on it: read its part number and configuration before anything else asks that query.
class TOrderCodeReader {
public:
    static bool IsASpecialGearRatio(double aGearRatio);

    // The order code; the item has its keys already. The options chosen in TPartsListData decide.
    static QString ReadJQXOrderCode(IPartsListItem& aItem, const IOrderLength& aOrderLength);
    static QString ReadAxisOrderCode(IPartsListItem& aItem, const IOrderLength& aOrderLength);
    static QString ReadGuideOrderCode(IPartsListItem& aItem);
    static QString ReadMotorOrderCode(IPartsListItem& aItem, const IOrderLength& aOrderLength);
    static QString ReadControllerOrderCode(IPartsListItem& aItem, const IOrderLength& aOrderLength);
    static QString ReadGearOrderCode(IPartsListItem& aItem, const IOrderLength& aOrderLength);
    static QString ReadMountingKitOrderCode(IPartsListItem& aItem, const IOrderLength& aOrderLength);
    // For parts outside the catalogue; aComponentCode: 10 axis, 21 gear unit.
    static QString UpdateNonDefaultOrdercode(int aComponentCode, const QString& aName);

    // Fills the options of an axis, drive package, motor, controller or mounting kit.
    static void ReadOrderCodeOptions(IPartsListItem& aItem, const IOrderLength& aOrderLength);
    // Which strokes an axis or a drive package can be ordered with.
    static void CreateDefaultStrokeList(const IPartsListItem& aItem, IOrderLength& aOrderLength);
};
