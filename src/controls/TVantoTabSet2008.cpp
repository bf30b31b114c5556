#include "controls/TVantoTabSet2008.h"

#include <QKeyEvent>
#include <QMouseEvent>
#include <QPainter>
#include <numeric>
#include "core/Exceptions.h"

namespace {
constexpr int textMargin = 12, gap = 3, arrowWidth = 20, step = 3;  // design pixels
}

TVantoTabSet2008::TVantoTabSet2008(const char* aName, QWidget& aParent, Place aPlace, Style aStyle)
    : QWidget(&aParent),
      TVantoControl(this, aName, {}, aPlace),
      fStyle(aStyle),
      fTabBackColorSelected(aStyle == Main ? cWhite : cLightBlue) {
    fontSize = 13;
    setFocusPolicy(Qt::StrongFocus);
    setMouseTracking(true);
    connect(&fRepeat, &QTimer::timeout, this, [this] {
        fRepeat.setInterval(100);  // the first repetition comes later
        Scroll(fPressedArrow);
    });
}

void TVantoTabSet2008::SetTabIndex(int aIndex) {
    if (!EnableTabs || aIndex == fTabIndex || fDisabledTabs.contains(aIndex)) return;
    if (aIndex < -1 || aIndex >= fTabs.size()) throw TAKyrelException(QStringLiteral("Tab index out of bounds"));
    bool allow = true;
    if (aIndex >= 0 && (!Raise(OnChange, aIndex, allow) || !allow || aIndex >= fTabs.size())) return;
    fTabIndex = aIndex;
    ShowTab(aIndex);
    update();
    SpokenChanged();
    Raise(OnClick);
}

void TVantoTabSet2008::FollowPage(int aIndex) {
    fTabIndex = aIndex < fTabs.size() ? aIndex : -1;
    ShowTab(fTabIndex);
    update();
}

TVantoControl::TSpoken TVantoTabSet2008::Spoken() const {
    return {QAccessible::PageTabList, fTabs.join(QStringLiteral(", ")), fTabs.value(fTabIndex)};
}

void TVantoTabSet2008::SelectNext(bool aForward) {
    const int count = int(fTabs.size());
    if (count > 1) SetTabIndex((fTabIndex + (aForward ? 1 : count - 1)) % count);
}

void TVantoTabSet2008::Replace(const QStringList& aNames, const QList<int>& aDisabled, int aSelected) {
    fTabs = aNames;
    fDisabledTabs = aDisabled;
    fTabIndex = aSelected < aNames.size() ? aSelected : -1;
    fHoverTab = -1;
    LayOut();
    ShowTab(fTabIndex);
}
void TVantoTabSet2008::Clear() { Replace({}, {}, -1); }
void TVantoTabSet2008::UpdatePages(const QStringList& aNames) { Replace(aNames, {}, -1); }
void TVantoTabSet2008::UpdatePages(const QStringList& aNames, const QList<bool>& aEnabled) {
    QList<int> disabled;
    for (int i = 0; i < aNames.size(); ++i)
        if (!aEnabled.value(i, true)) disabled.append(i);
    Replace(aNames, disabled, fTabIndex);
}
void TVantoTabSet2008::SetTabText(int aIndex, const QString& aText) {
    if (aIndex < 0 || aIndex >= fTabs.size() || fTabs[aIndex] == aText) return;
    fTabs[aIndex] = aText;
    LayOut();
}

void TVantoTabSet2008::DisablePages(const QList<int>& aIndices) {
    for (int i : aIndices)
        if (!fDisabledTabs.contains(i)) fDisabledTabs.append(i);
    update();
}
void TVantoTabSet2008::EnablePages(const QList<int>& aIndices) {
    for (int i : aIndices) fDisabledTabs.removeAll(i);
    update();
}
void TVantoTabSet2008::SetTabBackColorSelected(QColor aColor) {
    fTabBackColorSelected = aColor;
    update();
}

void TVantoTabSet2008::LayOut() {
    QFont bold = font();  // the selected tab is bold and shall not move its neighbours
    bold.setBold(true);
    const QFontMetrics metrics(bold);
    fWidths.clear();
    for (const auto& text : std::as_const(fTabs)) fWidths.append(metrics.horizontalAdvance(text) + 2 * Px(textMargin));
    const auto from = [&](int aFirst) {
        return std::accumulate(fWidths.begin() + aFirst, fWidths.end(), int(fWidths.size() - aFirst - 1) * Px(gap));
    };
    fArrows = !fTabs.isEmpty() && from(0) > width();
    fFirstIndex = fArrows ? qBound(0, fFirstIndex, int(fTabs.size()) - 1) : 0;
    while (fFirstIndex > 0 && from(fFirstIndex - 1) <= FreeWidth()) --fFirstIndex;
    update();
}
int TVantoTabSet2008::FreeWidth() const { return width() - (fArrows ? 2 * Px(arrowWidth) + Px(gap) : 0); }

QRect TVantoTabSet2008::ItemRect(int aIndex) const {
    if (aIndex < fFirstIndex || aIndex >= fWidths.size()) return {};
    const int x =
        std::accumulate(fWidths.begin() + fFirstIndex, fWidths.begin() + aIndex, (aIndex - fFirstIndex) * Px(gap));
    const QRect tab(x, 0, fWidths[aIndex], height());
    const QRect seen = tab & QRect(0, 0, FreeWidth(), height());
    return seen.width() < 2 * Px(textMargin) ? QRect() : seen;  // a sliver says nothing
}
int TVantoTabSet2008::ItemAtPos(QPoint aPos) const {
    for (int i = fFirstIndex; i < fTabs.size(); ++i)
        if (ItemRect(i).contains(aPos)) return i;
    return -1;
}

void TVantoTabSet2008::ShowTab(int aIndex) {
    if (aIndex < 0 || !fArrows) return;
    fFirstIndex = qMin(fFirstIndex, aIndex);
    while (fFirstIndex < aIndex && ItemRect(aIndex).width() < fWidths[aIndex]) ++fFirstIndex;
    update();
}

bool TVantoTabSet2008::CanScroll(int aDirection) const {
    return aDirection < 0 ? fFirstIndex > 0 : ItemRect(int(fTabs.size()) - 1).width() < fWidths.last();
}
void TVantoTabSet2008::Scroll(int aDirection) {
    if (!CanScroll(aDirection)) return fRepeat.stop();
    fFirstIndex += aDirection;
    update();
}
QRect TVantoTabSet2008::ArrowRect(int aDirection) const {
    const int w = Px(arrowWidth), h = qMin(height() - 2, Px(20));
    return {width() - (aDirection < 0 ? 2 * w : w), (height() - h) / 2, w - 1, h};
}
int TVantoTabSet2008::ArrowAt(QPoint aPos) const {
    return !fArrows ? 0 : ArrowRect(-1).contains(aPos) ? -1 : ArrowRect(1).contains(aPos) ? 1 : 0;
}

void TVantoTabSet2008::mousePressEvent(QMouseEvent* aEvent) {
    if (aEvent->button() != Qt::LeftButton) return;
    const QPoint pos = aEvent->position().toPoint();
    if (const int arrow = ArrowAt(pos)) {
        fPressedArrow = arrow;
        Scroll(arrow);
        fRepeat.start(400);
    } else if (const int tab = ItemAtPos(pos); tab >= 0) {
        SetTabIndex(tab);
    }
}
void TVantoTabSet2008::mouseReleaseEvent(QMouseEvent*) {
    fRepeat.stop();
    fPressedArrow = 0;
    update();
}
void TVantoTabSet2008::mouseMoveEvent(QMouseEvent* aEvent) {
    const QPoint pos = aEvent->position().toPoint();
    SetHover(ItemAtPos(pos), ArrowAt(pos));
    if (fPressedArrow && fHoverArrow != fPressedArrow) fRepeat.stop();
}
void TVantoTabSet2008::leaveEvent(QEvent*) { SetHover(-1, 0); }
void TVantoTabSet2008::SetHover(int aTab, int aArrow) {
    if (fHoverTab == aTab && fHoverArrow == aArrow) return;
    fHoverTab = aTab;
    fHoverArrow = aArrow;
    update();
}

void TVantoTabSet2008::keyPressEvent(QKeyEvent* aEvent) {
    const int count = int(fTabs.size());
    int tab = fTabIndex, step = 0;
    switch (aEvent->key()) {
        case Qt::Key_Left:
            step = -1;
            break;
        case Qt::Key_Right:
            step = 1;
            break;
        case Qt::Key_Home:
            tab = -1, step = 1;
            break;
        case Qt::Key_End:
            tab = count, step = -1;
            break;
        default:
            return QWidget::keyPressEvent(aEvent);
    }
    do tab += step;
    while (tab >= 0 && tab < count && fDisabledTabs.contains(tab));
    if (tab >= 0 && tab < count) SetTabIndex(tab);
}

void TVantoTabSet2008::resizeEvent(QResizeEvent*) {
    LayOut();
    ShowTab(fTabIndex);
}
void TVantoTabSet2008::changeEvent(QEvent* aEvent) {
    if (aEvent->type() == QEvent::FontChange) LayOut();
    QWidget::changeEvent(aEvent);
}

void TVantoTabSet2008::paintEvent(QPaintEvent*) {
    QPainter painter(this);
    for (int i = fFirstIndex; i < fTabs.size(); ++i) {
        const QRect place = ItemRect(i);
        if (place.isEmpty()) break;
        const bool selected = i == fTabIndex, enabled = IsPageEnabled(i) && EnableTabs;
        const QRect tab = place.adjusted(0, selected ? 0 : Px(step), 0, selected ? 2 : 0);  // open below
        painter.fillRect(tab, selected ? fTabBackColorSelected : i == fHoverTab && enabled ? cWhite : cNearWhite);
        DrawOutline(painter, tab, selected ? cSilver : cLightGrey);
        if (selected && fStyle == Main) painter.fillRect(place.x(), 0, place.width(), Px(3), cBlue);
        QFont font = this->font();
        font.setBold(selected);
        painter.setFont(font);
        painter.setPen(!enabled ? cGreyText : i == fHoverTab && !selected ? cBlue : QColor(Qt::black));
        const QRect room = place.adjusted(Px(4), selected ? Px(step) - 1 : Px(step), -Px(4), 0);
        const bool cut = place.width() < fWidths[i];
        painter.drawText(room, Qt::AlignVCenter | (cut ? Qt::AlignLeft : Qt::AlignHCenter),
                         cut ? painter.fontMetrics().elidedText(fTabs[i], Qt::ElideRight, room.width()) : fTabs[i]);
        if (selected) DrawFocus(painter, *this, place.adjusted(Px(4), Px(6), -Px(4), -Px(3)), hasFocus());
    }
    painter.setClipRegion(QRegion(rect()) - ItemRect(fTabIndex).adjusted(1, 0, -1, 0));
    DrawOutline(painter, rect().adjusted(-9, -9, 9, 0), cSilver);  // of which only the base line is seen
    painter.setClipping(false);
    if (!fArrows) return;
    painter.setRenderHint(QPainter::Antialiasing);
    for (const int direction : {-1, 1}) {
        const QRectF box = ArrowRect(direction);
        const bool active = CanScroll(direction);
        painter.setPen(cLightGrey);
        painter.setBrush(active && fPressedArrow == direction ? cLightBlue
                         : active && fHoverArrow == direction ? cWhite
                                                              : cNearWhite);
        painter.drawRect(box.adjusted(0.5, 0.5, -0.5, -0.5));
        const double size = 3.5 * Zoomfactor();
        const QPointF tip = box.center() + QPointF(direction * size / 2, 0);
        painter.setPen(
            QPen(active ? cBlue : cLightGrey, 1.6 * Zoomfactor(), Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        painter.drawPolyline(
            QPolygonF{tip + QPointF(-direction * size, -size), tip, tip + QPointF(-direction * size, size)});
    }
}
