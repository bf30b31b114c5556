#pragma once

#include "controls/TStringGrid.h"

// Plain grid whose cells the owner draws: motion-profile table, product matrix.
class TStringGridEx : public TStringGrid {
public:
    TStringGridEx(const char* aName, QWidget& aParent, const QList<int>& aColWidths = {}, Place aPlace = {});
    std::function<void(QPainter&, int aCol, int aRow, const QRect& aRect)> OnDrawCell;  // not set: the cell's text
    std::function<void()> OnClick;  // a cell was clicked, or Space pressed; it is the current one
    std::function<void()> OnMouseUp;
    std::function<void()> OnCellsMoved;       // by scrolling or other sizes; what lies over a cell follows it
    QString Cells(int aCol, int aRow) const;  // "" outside the grid
    void SetCells(int aCol, int aRow, const QString& aText);
    THelpMsg GetHelpMessage() const override;  // `help` holds one number per column

protected:
    void DrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) override;
    void CellPressed(int aCol, int aRow, QMouseEvent& aEvent) override;
    void CellsMoved() override { Raise(OnCellsMoved); }
    void mouseReleaseEvent(QMouseEvent* aEvent) override;
    void keyPressEvent(QKeyEvent* aEvent) override;

private:
    QHash<QPoint, QString> fCells;
};
