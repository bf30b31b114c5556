#pragma once

#include <QAbstractScrollArea>
#include <vector>
#include "controls/TVantoControl.h"

// Common part of the grids: columns, rows, scrolling, the current cell and the cell under the mouse. Row and column 0
// are the first ones, fixed rows and columns included. Widths and heights are design pixels.
class TStringGrid : public QAbstractScrollArea, public TVantoControl {
public:
    std::function<void(int aCol, int aRow, bool& aCanSelect)> OnSelectCellExt;  // before the current cell changes
    std::function<void()> OnColWidthsChanged;                                   // the user dragged a column
    std::function<void()> OnMouseMoveCell;                                      // another cell is under the mouse
    std::function<void()> OnCellsMoved;  // by scrolling or other sizes: what belongs to a cell follows it

    int ColCount() const { return int(fColWidths.size()); }
    int RowCount() const { return int(fRowHeights.size()); }
    virtual void SetColCount(int aCount);  // new columns are `DefaultColWidth` wide
    virtual void SetRowCount(int aCount);
    int FixedRows() const { return fFixedRows; }
    void SetFixedRows(int aCount);  // stay in view and can't become current
    void SetFixedCols(int aCount);
    static constexpr int DefaultColWidth = 64, DefaultRowHeight = 20;
    int RowHeight(int aRow) const { return fRowHeights.at(size_t(aRow)); }
    void SetRowHeight(int aRow, int aHeight);
    int ColWidth(int aCol) const { return fColWidths.at(size_t(aCol)); }
    void SetColWidth(int aCol, int aWidth);
    void SetColWidths(const QList<int>& aWidths);  // sets the number of columns too
    bool ColSizing = false;                        // columns can be dragged in the header; on in a TVantoGrid

    int Col() const { return fCol; }  // the current cell
    int Row() const { return fRow; }
    void SetCurrentCell(int aCol, int aRow);  // without asking
    bool SetCell(int aCol, int aRow);         // asks `OnSelectCellExt`, scrolls it into view; false: refused
    int TopRow() const;                       // the first row below the fixed ones that is wholly in view
    void ScrollToRow(int aRow);               // puts it at the top
    void ShowCell(int aCol, int aRow);
    int VisibleRowCount() const;               // rows wholly in view below the fixed ones
    QRect CellRect(int aCol, int aRow) const;  // pixels in the viewport; empty when the cell doesn't exist
    QPoint CellAt(QPoint aPos) const;          // x column, y row; -1, -1 outside
    QPoint MouseCell() const { return fMouseCell; }
    bool IsCellInRange(int aCol, int aRow) const;
    void Repaint() { viewport()->update(); }

    void SetZoomfactor(double aFactor) override;
    virtual QString TextOf(int aCol, int aRow) const = 0;  // what is read out
    virtual bool IsRowSelected(int) const { return false; }
    virtual std::optional<bool> CheckOf(int, int) const { return {}; }  // of a cell with a check box
    virtual void ClickCell(int, int) {}                                 // as the user does, but without the mouse

protected:
    TStringGrid(const char* aName, QWidget& aParent, Place aPlace);
    virtual void DrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) = 0;
    virtual void DrawOver(QPainter&) {}  // after all cells
    virtual void CellsMoved() { Raise(OnCellsMoved); }
    virtual bool RowsReachEdge() const { return false; }  // what is right of the last column belongs to it
    virtual Qt::CursorShape CellCursor() const { return Qt::ArrowCursor; }  // over the cell under the mouse
    virtual int Scaled(int aDesign) const;                                  // widths and heights
    virtual void CellPressed(int aCol, int aRow, QMouseEvent& aEvent);
    void Changed();  // sizes changed: scroll bars and picture follow

    bool event(QEvent* aEvent) override;
    void paintEvent(QPaintEvent* aEvent) override;
    void resizeEvent(QResizeEvent*) override;
    void scrollContentsBy(int, int) override;
    void mousePressEvent(QMouseEvent* aEvent) override;
    void mouseMoveEvent(QMouseEvent* aEvent) override;
    void mouseReleaseEvent(QMouseEvent*) override;
    void keyPressEvent(QKeyEvent* aEvent) override;
    bool viewportEvent(QEvent* aEvent) override;

private:
    int ColumnEdgeAt(QPoint aPos) const;  // the column whose right edge is there, -1: none
    int RowTop(int aRow) const;           // pixels from the first row, without scrolling
    int RowAt(int aY) const;
    int ColLeft(int aCol) const;
    void UpdateBars();
    void SetMouseCell(QPoint aCell);

    std::vector<int> fColWidths, fRowHeights;
    mutable std::vector<int> fRowTops;  // pixels, one more than rows; follows the sizes
    int fFixedRows = 0, fFixedCols = 0, fCol = 0, fRow = 0, fDragged = -1;
    QPoint fMouseCell{-1, -1};
};
