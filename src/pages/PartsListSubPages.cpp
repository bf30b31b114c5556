#include "pages/PartsListSubPages.h"

#include <QClipboard>
#include <QGuiApplication>
#include "controls/TVantoGrid.h"
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "exchange/TWebAccess.h"
#include "partslist/TPartslistMgr.h"
#include "views/ProductPictures.h"
#include "views/ResultFrames.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

// In the colours of the grid; red: the product data no longer describe the item.
static void SetRow(TVantoGrid& aGrid, int aRow, const IPartsListItem& aItem, const QList<TCellSettings>& aCells) {
    const bool isSelected = aRow > 0 && aRow == aGrid.SelectedRow(), isInvalid = aItem.InvalidPartsListItem;
    for (int col = 0; TCellSettings cell : aCells) {
        cell.FontColor = isSelected ? (isInvalid ? aGrid.FontColourInvSel : aGrid.FontColourSel)
                                    : (isInvalid ? aGrid.FontColourInv : aGrid.FontColour);
        cell.BackGroundColor = isSelected ? (isInvalid ? aGrid.BackColourInvSel : aGrid.BackColourSel)
                                          : (isInvalid ? aGrid.BackColourInv : aGrid.BackColour);
        aGrid.SetCellObject(col++, aRow, cell);
    }
}

static IPartsListItem Header() {
    IPartsListItem header;
    IPartsListItem::createHeaderRow(header);
    return header;
}

static void SetRowCount(TVantoGrid& aGrid, qsizetype aCount, int aSelected) {
    if (aGrid.RowCount() != aCount + 1) aGrid.SetRowCount(int(aCount) + 1);
    aGrid.SetSelectedRow(aSelected + 1);
    aGrid.ShowCell(aGrid.Col(), aSelected + 1);
}

static QList<TWebLink> Possible(QList<TWebLink> aLinks) {
    aLinks.removeIf(
        [](const TWebLink& a) { return !gProgramStatus.HasInternetAccess || !gBroker->Actions.contains(a.Message); });
    return aLinks;
}
QList<TWebLink> PartLinks() {
    return Possible({{msgWebOnlineDocumentation, 200, u"PDF"_s, 232}, {msgOpenCadPage, 205, u"CAD"_s, 233}});
}
QList<TWebLink> AccessoryLinks() { return Possible({{msgOpenDataSheetPage, 203, u"PDF"_s, 315}}); }

bool OpenWebLink(const TVantoGrid& aGrid, const QList<TWebLink>& aLinks) {
    const auto link = aGrid.Col() - (aGrid.ColCount() - aLinks.size());
    if (link < 0 || !aGrid.TriggerEvent) return false;
    if (!PartslistMgr().GetSelectedItem()->getPartNumberIncludingOptions().isEmpty())
        gBroker->SetMessage(aLinks[link].Message);
    return true;
}

void ShowItems(TVantoGrid& aGrid, const TPARTSLISTITEM::TList& aItems, int aFirstCol, int aSelected,
               const QList<TWebLink>& aLinks) {
    constexpr int designation = 5;  // behind the first column
    if (const int before = aFirstCol + designation, more = int(aLinks.size()) - (aGrid.ColCount() - before); more) {
        constexpr int width = 40;
        QList<int> widths;
        for (int col = 0; col < before; ++col) widths.append(aGrid.ColWidth(col));
        widths.last() -= width * more;
        aGrid.SetColWidths(widths + QList<int>(aLinks.size(), width));
    }
    aGrid.ClearBmpList();
    const auto picture = [&](int aId) {
        return aGrid.AddPicture(QPixmap::fromImage(GetGraphicFromDb(PicGlobal, aId)));
    };
    QList<std::pair<int, int>> pictures;  // of each link, and in the selected row
    for (const TWebLink& link : aLinks) pictures.append({picture(link.Picture), picture(link.Picture + 1)});
    const auto show = [&](int aRow, const IPartsListItem& aItem) {
        using enum TPartsListComponent;
        const bool isOpen = aItem.PartNo.isEmpty() && aItem.IsVantoCataloguePart &&
                            aItem.TypeOfComponent != PcBrakeResistor;  // to be chosen among the options
        QList<TCellSettings> cells(aFirstCol - 1);
        cells += QList<TCellSettings>{
            {.Text = aRow ? QString::number(aRow) : QString(), .TextAlignment = Qt::AlignHCenter},
            {.Text = isOpen ? u"..."_s : TranslateCapitalized(aItem.PartNo),
             .TextAlignment = isOpen ? Qt::AlignHCenter : Qt::AlignRight,
             .Helpmessage = THelpMsg(aItem.TypeOfComponent == PcBrakeResistor ? 231 : 0)},
            {.Text = TranslateCapitalized(aItem.Quantity), .TextAlignment = Qt::AlignHCenter},
            {.Text = TranslateCapitalized(aItem.UnitOfQty), .TextAlignment = Qt::AlignHCenter},
            {.Text = aRow ? aItem.ShownOrderCode() : TranslateCapitalized(aItem.OrderCode()), .Helpmessage = 312},
            {.Text = TranslateCapitalized(aItem.Designation), .Helpmessage = 313}};
        for (int i = 0; i < aLinks.size(); ++i)
            cells.append({.Text = aRow ? QString() : aLinks[i].Caption,
                          .TextAlignment = Qt::AlignHCenter,
                          .BmpListIndex = !aRow                         ? -1
                                          : aRow == aGrid.SelectedRow() ? pictures[i].second
                                                                        : pictures[i].first,
                          .Helpmessage = aLinks[i].Help});
        SetRow(aGrid, aRow, aItem, cells);
        if (isOpen) aGrid.SetCellObjectColour(aFirstCol, aRow, aGrid.FontColourSel, aGrid.BackColourSel);
    };
    SetRowCount(aGrid, aItems.size(), aSelected);
    show(0, Header());
    for (int row = 1; const auto& item : aItems) show(row++, *item);
}

bool IsSameOption(const IPartsListItem& aOption, const IPartsListItem& aItem) {
    return aOption.PartNo == aItem.PartNo && aOption.OrderCode() == aItem.OrderCode();
}

void ShowOptions(TVantoGrid& aGrid, const TPARTSLISTITEM::TList& aOptions, const IPartsListItem& aItem) {
    const auto show = [&](int aRow, const IPartsListItem& aOption) {
        SetRow(aGrid, aRow, aOption,
               {{.Text = TranslateCapitalized(aOption.PartNo), .TextAlignment = Qt::AlignRight},
                {.Text = aRow ? aOption.OrderCode() : TranslateCapitalized(aOption.OrderCode())}});
    };
    const auto current =
        std::ranges::find_if(aOptions, [&](const auto& aOption) { return IsSameOption(*aOption, aItem); });
    SetRowCount(aGrid, aOptions.size(), current == aOptions.end() ? -1 : int(current - aOptions.begin()));
    show(0, Header());
    for (int row = 1; const auto& option : aOptions) show(row++, *option);
}

void PreparePopUpMaterialsList(TVantoGrid& aGrid, const std::shared_ptr<IPartsListItem>& aItem, int aFirstCol) {
    auto& page = dynamic_cast<TFrameMainPartsList&>(*gMainFrame);
    const auto wire = [](QAction& aAction, bool aIsVisible, std::function<void()> aDo) {
        aAction.disconnect();
        aAction.setVisible(aIsVisible);
        QObject::connect(&aAction, &QAction::triggered, &aAction, std::move(aDo));
    };
    const bool isPartNo = aGrid.Col() == aFirstCol, isOrderCode = aGrid.Col() == aFirstCol + 3;
    const QString text = isPartNo ? aItem->PartNo : isOrderCode ? aItem->ShownOrderCode() : QString();
    wire(page.Copy1, !text.isEmpty(), [text] { QGuiApplication::clipboard()->setText(text); });
    const bool isDeletable =
        gPartsList->List().contains(aItem) && aItem->TypeOfComponent == TPartsListComponent::PcAccessory;
    wire(page.deleteAccessory1, isDeletable, [aItem] { PartslistMgr().DeletePartslistItem(aItem); });
    aGrid.PopupMenu = !text.isEmpty() || isDeletable ? &page.PopUpMenuDelete : nullptr;
}

void ShowPicture(TVantoImage& aImage, TVantoRichEdit& aText) {
    const auto showAgain = [image = QPointer(&aImage), &aText] {
        if (image) ShowPicture(*image, aText);
    };
    const auto item = PartslistMgr().GetSelectedItem();
    const auto picture = item ? gWebAccess->GetAccessoryImage(*item, showAgain) : QImage();
    aImage.SetPicture(QPixmap::fromImage(picture.value_or(QImage())));
    if (!picture || aImage.isHidden() == picture->isNull()) return;  // until it has come, the text stays in its place
    constexpr int space = 6;
    const int height = picture->isNull() ? -aImage.org.h - space : aImage.org.h + space;
    aText.org.y += height;
    aText.org.h -= height;
    aText.SetZoomfactor(aText.Zoomfactor());
    aImage.setHidden(picture->isNull());
}

QString DescribeOrderCode(const IPartsListItem& aItem) {
    QString text;
    for (const QString& line : aItem.Systemcode)
        text += u"\aK %1:\ak \n  %2\n"_s.arg(TranslateCapitalized(line.section(u'=', 0, 0)),
                                             TranslateCapitalized(NumbersToUserSep(line.section(u'=', 1))));
    return text;
}
