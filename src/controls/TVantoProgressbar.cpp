#include "controls/TVantoProgressbar.h"

#include <QPainter>

void DrawBar(QPainter& aPainter, const QRect& aRect, double aPart, QColor aColor, QColor aGround,
             const QString& aText) {
    const int filled = RoundHalfAwayFromZeroInt(aRect.width() * qBound(0.0, aPart, 1.0));
    aPainter.fillRect(aRect, aGround);
    aPainter.fillRect(QRect(aRect.topLeft(), QSize(filled, aRect.height())), aColor);
    QFont bold = aPainter.font();
    bold.setBold(true);
    const bool isPassed = filled > (aRect.width() + QFontMetrics(bold).horizontalAdvance(aText)) / 2;
    aPainter.save();
    if (isPassed) aPainter.setFont(bold);
    aPainter.setPen(isPassed ? cWhite : QColor(Qt::black));
    aPainter.drawText(aRect, Qt::AlignCenter, aText);
    aPainter.restore();
}

TVantoProgressbar::TVantoProgressbar(const char* aName, QWidget& aParent, Place aPlace)
    : QWidget(&aParent), TVantoControl(this, aName, {}, aPlace) {
    slot = TSlot::Value;
}

template<class T>
void TVantoProgressbar::Set(T& aField, const T& aValue) {
    if (aField == aValue) return;
    aField = aValue;
    update();
    SpokenChanged();
}
void TVantoProgressbar::SetMaxPos(int aValue) { Set(fMaxPos, aValue); }
void TVantoProgressbar::SetMinPos(int aValue) { Set(fMinPos, aValue); }
void TVantoProgressbar::SetPosition(int aValue) { Set(fPosition, aValue); }
void TVantoProgressbar::SetCaption(const QString& aCaption) { Set(fCaption, aCaption); }
void TVantoProgressbar::SetColor(QColor aColor) { Set(fColor, aColor); }

int TVantoProgressbar::NeedHeight(int, double) { return 18; }

double TVantoProgressbar::Part() const {
    return fMaxPos > fMinPos ? qBound(0.0, double(fPosition - fMinPos) / (double(fMaxPos) - fMinPos), 1.0) : 0;
}
int TVantoProgressbar::Percentage() const { return RoundHalfAwayFromZeroInt(Part() * 100); }

TVantoControl::TSpoken TVantoProgressbar::Spoken() const {
    return {QAccessible::ProgressBar,
            {},
            fCaption.isEmpty() ? QStringLiteral("%1 %").arg(Percentage()) : fCaption,
            Percentage()};
}

void TVantoProgressbar::paintEvent(QPaintEvent*) {
    QPainter painter(this);
    const bool empty = fPosition <= fMinPos && fCaption.isEmpty();
    const QString text = !fCaption.isEmpty() ? fCaption : QStringLiteral("%1 %").arg(Percentage());
    DrawBar(painter, rect(), Part(), fColor, cWhite, empty ? QString() : text);
    DrawOutline(painter, rect(), cSilver);
}
