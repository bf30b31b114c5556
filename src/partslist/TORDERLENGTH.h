#pragma once

#include "partslist/TBillOfMaterials.h"

// The strokes that an axis can be ordered with, which of them is chosen, and the reserve at its ends. Lengths in m; the
// stroke reserve always means both ends together.
class TORDERLENGTH {
public:
    static constexpr int cStandard = 1, cVariable = 2;  // selection types

    // The strokes of the configuration table. aSql selects them.
    void CreateDefaultStrokeList(const QString& aSql, const QVariantList& aValues, TApplicationType aApplicationType,
                                 TUnitOfMeasure aUnitOfMeasure, double aUsableLength);
    void CreateVariableStrokeLength(double aUsableLength);
    void CreateStandardStrokeLength();
    void CheckSelectedDefaultStroke();
    void UpdateOrderLength(IPartsList& aPartslist, double aUsableLength);
    int IsValidStrokeReserve(double aUsableLength);  // 0, or the number of the message that it has posted
    void InitStrokeReserve(double aProductStrokeReserve, double aUsableLength);
    std::shared_ptr<IPartsListItem> getSelectedStandardStroke() const;  // null: none
    std::shared_ptr<IPartsListItem> getSelectedVariableStroke() const;
    void Reset();

    const TPARTSLISTITEM::TList& StandardStrokes() const { return fStandardStrokes; }  // ol_DefaultStroke: mm
    const TPARTSLISTITEM::TList& VariableStroke() const { return fVariableStroke; }    // one entry, or none
    double sl_TotalStrokeLength() const { return fTotalStrokeLength; }

    std::shared_ptr<IPartsListItem> Actuator;
    bool Xlength = false;               // any stroke can be ordered
    bool HasNoStrokesWithPref = false;  // none in the chosen product range
    int OrderLengthSelectionType = 0;   // 0: not chosen yet
    int SelectedDefaultStroke = -1;     // index
    int ActualStandardStrokeCount = 0;  // that the page offers

private:
    TPARTSLISTITEM::TList fStandardStrokes, fVariableStroke;
    double fStrokeResMinAxis = -1, fStrokeResMaxAxis = -1, fStrokeResMinInput = -1, fStrokeResMaxInput = -1;
    double fTotalStrokeLength = -1;
};
using IOrderLength = TORDERLENGTH;
