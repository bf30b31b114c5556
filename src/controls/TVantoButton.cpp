#include "controls/TVantoButton.h"

#include <QKeyEvent>
#include <QPainter>
#include <QStyle>
#include "controls/TVantoPanel.h"

TVantoButton::TVantoButton(const char* aName, QWidget& aParent, const QString& aKey, Place aPlace)
    : QAbstractButton(&aParent), TVantoControl(this, aName, aKey, aPlace) {
    slot = TSlot::Value;
    QFont bold = font();
    bold.setBold(true);
    setFont(bold);
    setAttribute(Qt::WA_Hover);
    setFocusPolicy(Qt::StrongFocus);
    connect(this, &QAbstractButton::clicked, this, [this] { Raise(OnClick); });
    TVantoButton::SetCaption(aKey);
}

void TVantoButton::SetCaption(const QString& aCaption) {
    setText(aCaption);
    setShortcut({});  // an '&' is text
    fMarkedCaption.clear();
}
void TVantoButton::SetAccessKey(QString& aTaken) {
    fMarkedCaption = WithAccessKey(text(), aTaken);
    setShortcut(QKeySequence::mnemonic(fMarkedCaption));
    update();
}

int TVantoButton::NeedHeight(int aWidth, double aFactor) {
    const int height = WordWrap ? TextHeight(QAbstractButton::text(), aWidth - 2 * CaptionMargin, aFactor) : 0;
    return qMax(height + 8, TVantoPanel::RowHeight);
}
QSize TVantoButton::sizeHint() const {
    return {fontMetrics().horizontalAdvance(text()) + 4 * Px(CaptionMargin), Px(TVantoPanel::RowHeight)};
}

void TVantoButton::keyPressEvent(QKeyEvent* aEvent) {
    if (IsClickKey(*aEvent) && aEvent->key() != Qt::Key_Space && !aEvent->isAutoRepeat())
        click();
    else
        QAbstractButton::keyPressEvent(aEvent);
}

void TVantoButton::paintEvent(QPaintEvent*) {
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    const double corner = 5 * Zoomfactor();
    const QColor fill = isDown() ? cBlue.darker(115) : underMouse() && isEnabled() ? cBlue.lighter(110) : cBlue;
    painter.setPen(isEnabled() ? fill : cLightGrey);
    painter.setBrush(fill);
    painter.drawRoundedRect(QRectF(rect()).adjusted(0.5, 0.5, -0.5, -0.5), corner, corner);
    if (hasFocus() && window()->testAttribute(Qt::WA_KeyboardFocusChange)) {
        painter.setPen(cWhite);
        painter.setBrush(Qt::NoBrush);
        painter.drawRoundedRect(QRectF(rect()).adjusted(2.5, 2.5, -2.5, -2.5), corner - 2, corner - 2);
    }
    painter.setPen(isEnabled() ? cWhite : cLightGrey);
    QRect room = rect().adjusted(Px(CaptionMargin), 0, -Px(CaptionMargin), 0);
    const bool oneLine = fontMetrics().horizontalAdvance(text()) <= room.width();
    if (isDown() && oneLine) room.translate(2, 2);
    const int wrap = WordWrap && !oneLine ? Qt::TextWordWrap : 0;
    if (fMarkedCaption.isEmpty()) {
        painter.drawText(room, Qt::AlignCenter | wrap, text());
    } else {
        const bool isUnderlined = style()->styleHint(QStyle::SH_UnderlineShortcut, nullptr, this);
        painter.drawText(room, Qt::AlignCenter | wrap | (isUnderlined ? Qt::TextShowMnemonic : Qt::TextHideMnemonic),
                         fMarkedCaption);
    }
}

TVantoSpeedButton::TVantoSpeedButton(const char* aName, QWidget& aParent, const QString& aText, Place aPlace)
    : TVantoButton(aName, aParent, {}, aPlace) {
    slot = TSlot::Sign;
    CaptionMargin = 0;
    setText(aText);
}
