#include "controls/TVantoImage.h"

#include <QKeyEvent>
#include <QMouseEvent>
#include <QPainter>
#include <QStyle>

void TScaledPicture::Draw(QPainter& aPainter, const QRect& aRect, Qt::Alignment aAlign) const {
    if (original.isNull() || aRect.isEmpty()) return;
    const QSize size = original.size().scaled(aRect.size(), Qt::KeepAspectRatio);
    const double dots = aPainter.device()->devicePixelRatioF();
    const QSize pixels = (QSizeF(size) * dots).toSize();
    if (fOf != original.cacheKey() || fScaled.size() != pixels) {
        fScaled = original.scaled(pixels, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
        fScaled.setDevicePixelRatio(dots);
        fOf = original.cacheKey();
    }
    aPainter.drawPixmap(QStyle::alignedRect(Qt::LeftToRight, aAlign, size, aRect).topLeft(), fScaled);
}

TVantoImage::TVantoImage(const char* aName, QWidget& aParent, Place aPlace)
    : QWidget(&aParent), TVantoControl(this, aName, {}, aPlace) {
    slot = TSlot::Picture;
}
void TVantoImage::SetPicture(const QPixmap& aPicture) {
    fPicture.original = aPicture;
    update();
}
void TVantoImage::SetClickable(bool aOn) {
    setCursor(aOn ? Qt::PointingHandCursor : Qt::ArrowCursor);
    setFocusPolicy(aOn ? Qt::TabFocus : Qt::NoFocus);
}
int TVantoImage::NeedHeight(int aWidth, double) {
    const QSize size = fPicture.original.size();
    return size.isEmpty() ? 0 : qMin(size.height(), aWidth * size.height() / size.width());
}
void TVantoImage::paintEvent(QPaintEvent*) {
    QPainter painter(this);
    fPicture.Draw(painter, rect(), Alignment);
    DrawFocus(painter, *this, rect(), hasFocus());
}
void TVantoImage::mouseReleaseEvent(QMouseEvent* aEvent) {
    if (aEvent->button() == Qt::LeftButton && rect().contains(aEvent->position().toPoint())) Raise(OnClick);
}
void TVantoImage::keyPressEvent(QKeyEvent* aEvent) {
    if (IsClickKey(*aEvent))
        Raise(OnClick);
    else
        QWidget::keyPressEvent(aEvent);
}
