#pragma once

#include "partslist/TPARTSLISTITEM.h"

class TVantoGrid;
class TVantoImage;
class TVantoRichEdit;

// What the sub-pages of the parts list have in common. Row 0 of their grids is the header, row 1 the first item.

// A column of signs that lead to a page of the maker. Only what a configured address and the internet
// make possible is there.
struct TWebLink {
    int Message;  // opens the page of the selected item
    int Picture;  // the next one is for the selected row
    QString Caption;
    THelpMsg Help;
};
QList<TWebLink> PartLinks();
QList<TWebLink> AccessoryLinks();
bool OpenWebLink(const TVantoGrid& aGrid, const QList<TWebLink>& aLinks);  // false: another cell was clicked

// aFirstCol: of the part number; before it stands the number of the row. aSelected: index, -1: none.
void ShowItems(TVantoGrid& aGrid, const TPARTSLISTITEM::TList& aItems, int aFirstCol, int aSelected,
               const QList<TWebLink>& aLinks);
bool IsSameOption(const IPartsListItem& aOption, const IPartsListItem& aItem);
// Part number and order code of each; the one that the item is now is selected.
void ShowOptions(TVantoGrid& aGrid, const TPARTSLISTITEM::TList& aOptions, const IPartsListItem& aItem);

// What the context menu offers for the current cell: a number or an order code can be copied, an accessory deleted.
void PreparePopUpMaterialsList(TVantoGrid& aGrid, const std::shared_ptr<IPartsListItem>& aItem, int aFirstCol);

// The maker's picture of the selected part above the text about it, as soon as it is there.
void ShowPicture(TVantoImage& aImage, TVantoRichEdit& aText);

QString DescribeOrderCode(const IPartsListItem& aItem);  // position by position, for a TVantoRichEdit
