#include "controls/TVantoLabel.h"

#include <QComboBox>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QPainter>
#include "controls/TVantoPanel.h"

namespace {

using TSlot = TVantoControl::TSlot;
struct TStyle {
    int size;
    bool bold;
    TSlot slot;
    Qt::Alignment align;
};
constexpr auto left = Qt::AlignLeft | Qt::AlignVCenter, right = Qt::AlignRight | Qt::AlignVCenter;
constexpr auto top = Qt::AlignLeft | Qt::AlignTop;
const TStyle styles[] = {
    // in the order of TVantoLabel::Style
    {11, false, TSlot::Caption, left}, {19, false, TSlot::Full, top},  {16, true, TSlot::Full, top},
    {12, true, TSlot::Full, top},      {11, false, TSlot::Full, top},  {11, false, TSlot::Sign, right},
    {11, false, TSlot::Value, right},  {11, false, TSlot::Unit, left},
};
constexpr int lineRoom = 4;  // between the text of a section and the lower edge, which carries the separator
}  // namespace

TVantoLabel::TVantoLabel(const char* aName, QWidget& aParent, const QString& aKey, Style aStyle, Place aPlace)
    : QLabel(&aParent), TVantoControl(this, aName, aKey, aPlace), fStyle(aStyle) {
    const auto& style = styles[aStyle];
    fontSize = style.size;
    slot = style.slot;
    QFont bold = font();
    bold.setBold(style.bold);
    setFont(bold);
    setAlignment(style.align);
    setTextFormat(Qt::PlainText);  // "<=" is a caption
    setWordWrap(aStyle != Title);
    setText(aKey);
}

void TVantoLabel::SetCaption(const QString& aCaption) {
    setText(aCaption);
    for (const auto& named : std::as_const(fNamed))
        if (auto* control = dynamic_cast<TVantoControl*>(named.data()); control && control->spokenKey.isEmpty())
            control->SetSpokenName(aCaption);
}
void TVantoLabel::Names(TVantoControl& aControl) {
    fNamed.append(aControl.self);
    aControl.SetSpokenName(text());
    if (qobject_cast<QComboBox*>(aControl.self)) setBuddy(aControl.self);  // readers say the choice as its name
}

int TVantoLabel::NeedHeight(int aWidth, double aFactor) {
    if (slot == TSlot::Full && text().isEmpty()) return 0;
    const int height = TextHeight(text(), aWidth, aFactor);
    if (fStyle == Section) return height + lineRoom;
    return slot == TSlot::Full ? height : qMax(height, TVantoPanel::RowHeight);
}
int TVantoLabel::SpaceAbove() const { return fStyle == Section ? 8 : 0; }

void TVantoLabel::UpdateFontColor(QColor aColor) { SetTextColor(*this, QPalette::WindowText, aColor); }

void TVantoLabel::SetClickable(bool aOn) {
    setCursor(aOn ? Qt::PointingHandCursor : Qt::ArrowCursor);
    setFocusPolicy(aOn ? Qt::TabFocus : Qt::NoFocus);
    SetFontColor(aOn ? cBlue : Qt::black);
}
void TVantoLabel::mouseReleaseEvent(QMouseEvent* aEvent) {
    if (aEvent->button() == Qt::LeftButton && rect().contains(aEvent->position().toPoint())) Raise(OnClick);
}
void TVantoLabel::keyPressEvent(QKeyEvent* aEvent) {
    if (IsClickKey(*aEvent))
        Raise(OnClick);
    else
        QLabel::keyPressEvent(aEvent);
}
void TVantoLabel::paintEvent(QPaintEvent* aEvent) {
    QLabel::paintEvent(aEvent);
    QPainter painter(this);
    if (fStyle == Section && underline) painter.fillRect(0, height() - 1, width(), 1, cSilver);
    DrawFocus(painter, *this, rect(), hasFocus());
}
