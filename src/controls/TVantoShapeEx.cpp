#include "controls/TVantoShapeEx.h"

#include <QPainter>

TVantoShapeEx::TVantoShapeEx(const char* aName, QWidget& aParent, Place aPlace, QColor aColor, QColor aOutline)
    : QWidget(&aParent), TVantoControl(this, aName, {}, aPlace), fColor(aColor), fOutline(aOutline) {
    slot = TSlot::Line;
}
void TVantoShapeEx::paintEvent(QPaintEvent*) {
    QPainter painter(this);
    painter.fillRect(0, 0, width(), org.h == 1 ? 1 : height(), fColor);  // lines are thin at every zoom
    if (fOutline.isValid()) DrawOutline(painter, rect(), fOutline);
}
