#include "controls/TRbCbButton.h"

#include <QKeyEvent>
#include <QPainter>
#include "controls/TRbCbButtonList.h"
#include "controls/TVantoPanel.h"

namespace {
constexpr int textLeft = 20, pictureWidth = 62, markSize = 13, existSize = 9;  // design pixels
}

void DrawCheckMark(QPainter& aPainter, const QRectF& aBox, bool aRadio, bool aChecked, bool aEnabled, bool aHover) {
    const double unit = aBox.width() / markSize;
    const QColor mark = aEnabled ? cBlue : cSilver;
    aPainter.save();
    aPainter.setRenderHint(QPainter::Antialiasing);
    aPainter.setPen(QPen(aChecked || (aHover && aEnabled) ? mark : aEnabled ? cGrey : cSilver, 1));
    aPainter.setBrush(aChecked && !aRadio ? mark : cWhite);
    if (aRadio)
        aPainter.drawEllipse(aBox);
    else
        aPainter.drawRoundedRect(aBox, 2 * unit, 2 * unit);
    if (aChecked && aRadio) {
        aPainter.setPen(Qt::NoPen);
        aPainter.setBrush(mark);
        aPainter.drawEllipse(aBox.adjusted(3 * unit, 3 * unit, -3 * unit, -3 * unit));
    } else if (aChecked) {
        const auto at = [&](double x, double y) { return aBox.topLeft() + QPointF(x, y) * unit; };
        aPainter.setPen(QPen(cWhite, 1.8 * unit, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        aPainter.drawPolyline(QPolygonF{at(3, 6.6), at(5.6, 9.4), at(10, 3.8)});
    }
    aPainter.restore();
}

TRbCbButton::TRbCbButton(const char* aName, QWidget& aParent, const QString& aKey, bool aRadio, Place aPlace,
                         TRbCbButtonList* aList)
    : QAbstractButton(&aParent), TVantoControl(this, aName, aKey, aPlace), radio(aRadio), fList(aList) {
    setCheckable(true);
    setAttribute(Qt::WA_Hover);
    setFocusPolicy(aList ? Qt::NoFocus : Qt::StrongFocus);
    SetCaption(aKey);
    if (radio && !fList) connect(this, &QAbstractButton::toggled, this, &TRbCbButton::ReleaseOthers);
    connect(this, &QAbstractButton::clicked, this, [this] {
        if (!fList || fList->ButtonClick(*this)) Raise(OnClickCheck);
    });
}

void TRbCbButton::SetCaption(const QString& aCaption) {
    if (text() != aCaption) setText(aCaption);
    setShortcut({});  // an '&' in a product name is no access key
}
void TRbCbButton::ReleaseOthers(bool aOn) {
    for (auto* widget : parentWidget()->findChildren<QWidget*>(Qt::FindDirectChildrenOnly))
        if (auto* other = dynamic_cast<TRbCbButton*>(widget); aOn && other && other != this && other->radio)
            other->setChecked(false);
}
bool TRbCbButton::event(QEvent* aEvent) {
    const auto type = aEvent->type();
    if (fList && (type == QEvent::EnabledChange || type == QEvent::ShowToParent || type == QEvent::HideToParent))
        fList->UpdateFocus();
    return QAbstractButton::event(aEvent);
}
void TRbCbButton::nextCheckState() { setChecked(radio || !isChecked()); }

void TRbCbButton::SetBmp(const QPixmap& aPicture) {
    fBmp.original = aPicture;
    updateGeometry();
    update();
}
void TRbCbButton::SetPanelExist(bool aOn) {
    if (fPanelExist == aOn) return;
    fPanelExist = aOn;
    updateGeometry();
    update();
}
void TRbCbButton::UpdateFontColor(QColor aColor) { SetTextColor(*this, QPalette::WindowText, aColor); }

int TRbCbButton::TextLeft() const { return textLeft + (fPanelExist ? existSize + 5 : 0); }

int TRbCbButton::NeedHeight(int aWidth, double aFactor) {
    return HeightWithPicture(aWidth, aFactor, (fList ? fList->Room() : TRbCbButtonList::TRoom()).Picture);
}
int TRbCbButton::HeightWithPicture(int aWidth, double aFactor, int aPicture) const {
    const int room = aWidth - TextLeft() - (ImageAssigned() ? pictureWidth + 6 : 0);
    const int height = TextHeight(text(), room, aFactor) + 5;
    if (!ImageAssigned()) return height;
    const int picture = pictureWidth * fBmp.original.height() / fBmp.original.width() + 2;
    return qMax(height, qMin(picture, aPicture));
}

void TRbCbButton::SetZoomfactor(double aFactor) {
    if (!fList) TVantoControl::SetZoomfactor(aFactor);  // the list does it for its items
}

void TRbCbButton::keyPressEvent(QKeyEvent* aEvent) {
    if (aEvent->key() == Qt::Key_Space)
        QAbstractButton::keyPressEvent(aEvent);
    else
        aEvent->ignore();  // Enter belongs to the form
}

void TRbCbButton::paintEvent(QPaintEvent*) {
    QPainter painter(this);
    const double zoom = fList ? fList->Zoomfactor() : Zoomfactor();
    const auto px = [zoom](int a) { return RoundHalfAwayFromZeroInt(a * zoom); };
    const int size = px(markSize), x = px(TextLeft());
    DrawCheckMark(painter, QRectF(0.5, (height() - size) / 2 + 0.5, size, size), radio, isChecked(), isEnabled(),
                  underMouse());
    if (fPanelExist)
        painter.fillRect(px(textLeft), (height() - px(existSize)) / 2, px(existSize), px(existSize),
                         isEnabled() ? cBlue : cSilver);
    QRect room(x, 0, width() - x, height());
    if (ImageAssigned()) {
        const QRect picture(width() - px(pictureWidth), px(1), px(pictureWidth), height() - 2 * px(1));
        painter.setOpacity(isEnabled() ? 1 : 0.4);
        fBmp.Draw(painter, picture, Qt::AlignRight | Qt::AlignVCenter);
        painter.setOpacity(1);
        room.setRight(picture.left() - px(6));
    }
    if (fList && fList->HorzLine) painter.fillRect(x, height() - 1, width() - x, 1, cSilver);
    painter.setPen(isEnabled() ? palette().color(QPalette::WindowText) : cSilver);
    painter.drawText(room, Qt::AlignLeft | Qt::AlignVCenter | Qt::TextWordWrap, text());
    DrawFocus(painter, *this, room.adjusted(-px(3), 1, 0, -1), fList ? fList->HasKeyboard(*this) : hasFocus());
}
