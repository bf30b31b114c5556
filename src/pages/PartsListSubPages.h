#pragma once

#include "partslist/TPARTSLISTITEM.h"

class TVantoControl;
class TVantoGrid;

// What the sub-pages of the parts list have in common. Row 0 of their grids is the header, row 1 the first item.

// aFirstCol: of the part number; before it stands the number of the row. aSelected: index, -1: none.
void ShowItems(TVantoGrid& aGrid, const TPARTSLISTITEM::TList& aItems, int aFirstCol, int aSelected);
// Part number and order code of each; the one that the item is now is selected.
void ShowOptions(TVantoGrid& aGrid, const TPARTSLISTITEM::TList& aOptions, const IPartsListItem& aItem);

// What the context menu offers for the current cell: a number or an order code can be copied, an accessory deleted.
void PreparePopUpMaterialsList(TVantoGrid& aGrid, const std::shared_ptr<IPartsListItem>& aItem, int aFirstCol);

QString DescribeOrderCode(const IPartsListItem& aItem);  // position by position, for a TVantoRichEdit
void ShowText(TVantoControl& aControl, const QString& aKey);  // at once, and after a change of the language
