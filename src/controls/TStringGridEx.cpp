#include "controls/TStringGridEx.h"

#include <QKeyEvent>
#include <QMouseEvent>
#include <QPainter>

TStringGridEx::TStringGridEx(const char* aName, QWidget& aParent, const QList<int>& aColWidths, Place aPlace)
    : TStringGrid(aName, aParent, aPlace) {
    SetColWidths(aColWidths);
}

QString TStringGridEx::Cells(int aCol, int aRow) const { return fCells.value(QPoint(aCol, aRow)); }
void TStringGridEx::SetCells(int aCol, int aRow, const QString& aText) {
    if (IsCellInRange(aCol, aRow)) fCells[QPoint(aCol, aRow)] = aText;
}

THelpMsg TStringGridEx::GetHelpMessage() const { return help.value(MouseCell().x()); }

void TStringGridEx::DrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) {
    if (OnDrawCell) return OnDrawCell(aPainter, aCol, aRow, aRect);
    aPainter.fillRect(aRect, cWhite);
    aPainter.setPen(Qt::black);
    aPainter.drawText(aRect.adjusted(3, 0, -3, 0), Qt::AlignLeft | Qt::AlignVCenter, Cells(aCol, aRow));
}

void TStringGridEx::CellPressed(int aCol, int aRow, QMouseEvent& aEvent) {
    const QPointer<QWidget> alive = this;
    if (aCol >= 0 && aEvent.button() == Qt::LeftButton && SetCell(aCol, aRow) && alive) Raise(OnClick);
}
void TStringGridEx::mouseReleaseEvent(QMouseEvent* aEvent) {
    TStringGrid::mouseReleaseEvent(aEvent);
    Raise(OnMouseUp);
}
void TStringGridEx::keyPressEvent(QKeyEvent* aEvent) {
    if (aEvent->key() == Qt::Key_Space)
        Raise(OnClick);
    else
        TStringGrid::keyPressEvent(aEvent);
}
