#pragma once

#include "controls/TStringGrid.h"

// Plain grid whose cells the owner draws: motion-profile table, product matrix.
class TStringGridEx : public TStringGrid {
public:
    TStringGridEx(const char* aName, QWidget& aParent, const QList<int>& aColWidths = {}, Place aPlace = {});
    std::function<void(QPainter&, int aCol, int aRow, const QRect& aRect)> OnDrawCell;  // not set: the cell's text
    std::function<QString(int aCol, int aRow)> OnReadCell;  // what a drawn cell says; not set: as `Cells`
    std::function<void()> OnClick;  // a cell was clicked, or Space pressed; it is the current one
    std::function<void()> OnMouseUp;
    QString Cells(int aCol, int aRow) const;  // "" outside the grid
    void SetCells(int aCol, int aRow, const QString& aText);
    QString TextOf(int aCol, int aRow) const override {
        return OnReadCell && !silent ? OnReadCell(aCol, aRow) : Cells(aCol, aRow);
    }
    THelpMsg GetHelpMessage() const override;  // `help` holds one number per column

protected:
    void DrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) override;
    void CellPressed(int aCol, int aRow, QMouseEvent& aEvent) override;
    void mouseReleaseEvent(QMouseEvent* aEvent) override;
    void keyPressEvent(QKeyEvent* aEvent) override;

private:
    QHash<QPoint, QString> fCells;
};
