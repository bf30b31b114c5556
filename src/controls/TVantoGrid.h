#pragma once

#include <QLineEdit>
#include <QMenu>
#include <QTimer>
#include <memory>
#include "controls/TStringGrid.h"
#include "controls/TVantoImage.h"
#include "core/GlobalTypes.h"

// One cell. Row 0 is the header.
struct TCellSettings {
    QString Text = {};  // lines separated by CR LF or LF
    Qt::Alignment TextAlignment = Qt::AlignLeft;
    QColor FontColor = Qt::black, BackGroundColor = Qt::white;
    bool Bold = false;
    bool ProzBar = false;         // a bar with its percentage
    double ProzValue = 0;         // 1 = 100 %
    QColor Percent100Color = {};  // of a bar above 100 %; invalid: as below
    bool CheckboxExists = false, CheckboxChecked = false;
    int BmpListIndex = -1;  // picture of the grid's list, -1: none
    int Boxline = 0;        // frame lines: 1 left, 2 top, 4 right, 8 bottom
    THelpMsg Helpmessage = 0;
    QString SystemID = QStringLiteral("-1"), SortFieldName = {};
    int Row = 0, Col = 0;  // written by the grid
};

// Grid of results, comparison, details, parts list and accessories. Its selected row is its own; cells outside the
// grid are ignored by writers and give defaults to readers. `ZoomAllowed` off: columns, rows, font and pictures keep
// their size, while the grid itself still grows with the page.
class TVantoGrid : public TStringGrid {
public:
    TVantoGrid(const char* aName, QWidget& aParent, const QList<int>& aColWidths = {}, Place aPlace = {});
    ~TVantoGrid() override;

    std::function<void()>
        OnExecuteCellSelect;  // a cell was clicked, or `DelayTime` ms have passed since the last arrow or Tab
    // The header was clicked. By key: Up from the first row leads to it, Enter or Space clicks.
    std::function<void(int aCol, int aRow)> OnVantoGridFixedCellExt;
    std::function<void()> OnEdited;                           // the user has typed into the current cell
    std::function<void()> OnExitGridExt;                      // the focus left the grid, or Enter ended the typing
    std::function<QString(const TCellSettings&)> OnCellHint;  // tooltip of a cell, below its text where that is cut
    // For long lists: what a cell below the header shows as long as nothing was written to it. Asked while painting.
    std::function<TCellSettings(int aCol, int aRow)> OnReadCell;

    void SetFixedRowHeight(int aHeight);
    int SelectedRow() const { return fSelectedRow; }  // 0: none
    void SetSelectedRow(int aRow);
    int SelectedCol = 0;
    QColor SelectedColor = cSkyBlue;
    QPointer<QMenu> PopupMenu;  // of the clicked cell; not owned
    bool ShowSelectedRow = false, RightMouseButtonSetsSelectedRow = false;
    bool ShowLines = true;  // between rows
    int DelayTime = 0;
    bool TriggerEvent = false;  // the last selection came from a click, not from a key
    int SortArrow_Col = 2;      // negative: descending
    bool SortArrow_Show = false;
    QColor BarColor = cBlue, BarBgColor = cLightBlue;
    QColor BackColour = Qt::white, FontColour = Qt::black, BackColourSel = cBlue, FontColourSel = Qt::white,
           BackColourInv = Qt::white, FontColourInv = cRed, BackColourInvSel = cRed, FontColourInvSel = Qt::white;
    int InterlineTitleRow = 0;  // above 0: this row shows the two titles, left and right, over the whole width
    QStringList InterlineTitleText;
    int CheckboxCol = -1, CheckboxRow = -1;  // column of the last check box clicked, and the row selected before

    void SetCellObject(int aCol, int aRow, const TCellSettings& aSettings);  // row 0 becomes bold
    void SetCellObjectText(int aCol, int aRow, const QString& aText);
    void SetCellObjectColour(int aCol, int aRow, QColor aFont, QColor aBackground);
    void SetCellObjectHelpMessage(int aCol, int aRow, THelpMsg aNumber);
    void SetCellObjectSystemID(int aCol, int aRow, const QString& aId);
    void SetPicture(int aCol, int aRow, int aBmpListIndex, QColor aBackground);
    void SetCheckboxChecked(int aCol, int aRow, bool aOn);
    // Null: nothing was set. Valid until the next call.
    const TCellSettings* GetCellObject(int aCol, int aRow) const;
    QString GetTextValue(int aCol, int aRow) const;
    QString GetSystemID(int aCol, int aRow) const;  // "-1": none
    bool GetCheckboxValue(int aCol, int aRow) const;
    bool GetCheckboxExists(int aCol, int aRow) const;
    void ClearGrid();  // the settings of all cells; columns and rows stay

    int AddPicture(const QPixmap& aPicture);  // its index; the same picture is added once
    void ClearBmpList();

    const TCellSettings* GetMouseOverCell() const;
    bool IsMouseOverCell(int aCol, int aRow) const { return MouseCell() == QPoint(aCol, aRow); }
    bool IsMouseOverColumn(int aCol) const { return MouseCell().x() == aCol; }
    bool IsMouseOverRow(int aRow) const { return MouseCell().y() == aRow; }
    void SetTopRow(int aRow);   // makes it current and scrolls it to the middle, unless all rows are in view
    void SetEditing(bool aOn);  // the current cell is edited in place (digits); the text follows while typing

    void SetColCount(int aCount) override;
    void SetRowCount(int aCount) override;
    QString TextOf(int aCol, int aRow) const override;
    bool IsRowSelected(int aRow) const override { return aRow > 0 && aRow == fSelectedRow; }
    std::optional<bool> CheckOf(int aCol, int aRow) const override;
    void ClickCell(int aCol, int aRow) override;
    THelpMsg GetHelpMessage() const override;

protected:
    void DrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) override;
    void DrawOver(QPainter& aPainter) override;
    void CellsMoved() override;
    bool RowsReachEdge() const override { return true; }
    bool KeepsPlace() const override { return false; }
    double ContentZoom() const override { return ZoomAllowed ? Zoomfactor() : 1; }
    int Scaled(int aDesign) const override { return int(aDesign * ContentZoom()); }  // cut, not rounded
    void CellPressed(int aCol, int aRow, QMouseEvent& aEvent) override;
    Qt::CursorShape CellCursor() const override;
    void contextMenuEvent(QContextMenuEvent* aEvent) override;
    void keyPressEvent(QKeyEvent* aEvent) override;
    bool viewportEvent(QEvent* aEvent) override;
    void focusInEvent(QFocusEvent* aEvent) override;
    void focusOutEvent(QFocusEvent* aEvent) override;
    bool eventFilter(QObject* aObject, QEvent* aEvent) override;

private:
    TCellSettings* Cell(int aCol, int aRow);  // created when missing; null outside the grid
    template<class T>
    void Set(int aCol, int aRow, T TCellSettings::*aField, const std::type_identity_t<T>& aValue);
    QRect TextRoom(const TCellSettings& aCell, const QRect& aRect, const QFontMetrics& aMetrics) const;
    bool ClickCheckbox(int aCol, int aRow);
    void GoToSelectedRow();                   // the keyboard continues there
    bool HeaderKey(const QKeyEvent& aEvent);  // false: the key is for the rows
    void SelectSoon();                        // `OnExecuteCellSelect` after the last of several keys
    void SelectNow();
    bool HasLeft(const QFocusEvent& aEvent) const;  // the focus went out of the grid

    std::vector<std::vector<std::unique_ptr<TCellSettings>>> fCells;  // that were written, by row, then column
    mutable TCellSettings fReadCell;                                  // the last one of `OnReadCell`
    std::vector<TScaledPicture> fBmpList;
    int fFixedRowHeight = 24, fSelectedRow = 0;
    QTimer fCellSelectTimer;
    QLineEdit fEditor{viewport()};
};
