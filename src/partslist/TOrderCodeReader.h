#pragma once

#include "partslist/TORDERLENGTH.h"
#include "partslist/TOrderCodeOptionsReader.h"

class TPartsListJQXItem;

// Finds the row of the configuration table that a component of the selected system is ordered by. The configuration
// query stays on it: read its part number and configuration before anything else asks that query.
class TOrderCodeReader {
public:
    static bool IsASpecialGearRatio(double aGearRatio);
    static QString ReadGearStage(double aGearRatio);

    // The order code; the item has its keys already. aOptionsClicked: the user has just chosen an option.
    QString ReadJQXOrderCode(IPartsListItem& aItem, IOrderLength& aOrderLength, bool aOptionsClicked);
    QString ReadAxisOrderCode(IPartsListItem& aItem, IOrderLength& aOrderLength);
    QString ReadGuideOrderCode(IPartsListItem& aItem);
    QString ReadMotorOrderCode(IPartsListItem& aItem, bool aOptionsClicked, int aSelectedOption,
                               IOrderLength& aOrderLength);
    QString ReadControllerOrderCode(IPartsListItem& aItem, bool aOptionsClicked, int aSelectedOption,
                                    IOrderLength& aOrderLength);
    QString ReadGearOrderCode(IPartsListItem& aItem, IOrderLength& aOrderLength);
    QString ReadMountingKitOrderCode(IPartsListItem& aItem, bool aOptionsClicked, int aSelectedOption,
                                     IOrderLength& aOrderLength);

    // Fill the options of the item.
    void ReadJQXOrderCodeOptions(IPartsListItem& aItem, IOrderLength& aOrderLength);
    void ReadAxisOrderCodeOptions(IPartsListItem& aItem, IOrderLength& aOrderLength);
    void ReadMotorOrderCodeOptions(IPartsListItem& aItem, IOrderLength& aOrderLength);
    void ReadControlOrderCodeOptions(IPartsListItem& aItem, IOrderLength& aOrderLength);
    void ReadMountingKitOrdercodeOptions(IPartsListItem& aItem, IOrderLength& aOrderLength);

    void ReadSapQuzarOrdercode(IPartsListItem& aItem, IOrderLength& aOrderLength, int aComponentCode,
                               bool aShowWarning);
    QString UpdateNonDefaultOrdercode(int aComponentCode, const QString& aGearName) const;

    // Parts of a query over the configuration table, which the lists of strokes share.
    QString CreateOrdercodeWhereClause(const IPartsListItem& aItem, const IOrderLength& aOrderLength) const;
    QString GetSQL_StepperOrvane(int aMode, bool aAnd) const;
    QString GetSalesAndPreferString(int aTab, int aSystemPreference) const;

private:
    TOrderCodeOptionsReader fOptions;
};
using IOrderCodeReader = TOrderCodeReader;
