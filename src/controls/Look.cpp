#include "controls/Look.h"

#include <QAbstractScrollArea>
#include <QApplication>
#include <QFontInfo>
#include <QKeyEvent>
#include <QMenu>
#include <QPainter>
#include <QPalette>
#include <QProxyStyle>
#include <QScrollBar>
#include <QStyleOption>
#include <QToolButton>
#include <QToolTip>
#include <cmath>
#include "controls/TSpeaker.h"
#include "controls/TVantoTabSet2008.h"

namespace {

const TVantoTabSet2008* AsTabs(const QWidget* aWidget) { return dynamic_cast<const TVantoTabSet2008*>(aWidget); }

// What the toolkit's own controls need to look like ours: slim scroll bars without arrows, thin grey frames, flat tabs.
class TLook : public QProxyStyle {
public:
    TLook() : QProxyStyle(QStringLiteral("Fusion")) {}

    int pixelMetric(PixelMetric aMetric, const QStyleOption* aOption, const QWidget* aWidget) const override {
        if (aMetric == PM_ScrollBarExtent) return RoundHalfAwayFromZeroInt(12 * qMax(1.0, gResizeBroker.GetValue()));
        if (const auto* tabs = AsTabs(aWidget); tabs && aMetric == PM_TabBarScrollButtonWidth) return tabs->Px(20);
        // one more than the line, which the content would cover on screens with fractional scaling
        if (aMetric == PM_DefaultFrameWidth && qobject_cast<const QAbstractScrollArea*>(aWidget)) return 2;
        return QProxyStyle::pixelMetric(aMetric, aOption, aWidget);
    }
    int styleHint(StyleHint aHint, const QStyleOption* aOption, const QWidget* aWidget,
                  QStyleHintReturn* aReturn) const override {
        if (aHint == SH_ComboBox_Popup) return 0;              // the list opens below the box
        if (aHint == SH_TabBar_AllowWheelScrolling) return 0;  // pages are changed on purpose
        return QProxyStyle::styleHint(aHint, aOption, aWidget, aReturn);
    }

    QRect subControlRect(ComplexControl aControl, const QStyleOptionComplex* aOption, SubControl aPart,
                         const QWidget* aWidget) const override {
        const auto* bar = qstyleoption_cast<const QStyleOptionSlider*>(aOption);
        if (aControl != CC_ScrollBar || !bar) return QProxyStyle::subControlRect(aControl, aOption, aPart, aWidget);
        const bool across = bar->orientation == Qt::Horizontal;
        const int length = across ? bar->rect.width() : bar->rect.height();
        const qint64 range = qint64(bar->maximum) - bar->minimum;
        const int least = qMin(length, 24);
        const int slider = range > 0 ? qMax(least, int(length * bar->pageStep / (range + bar->pageStep))) : length;
        const int at =
            sliderPositionFromValue(bar->minimum, bar->maximum, bar->sliderPosition, length - slider, bar->upsideDown);
        const auto part = [&](int aFrom, int aTo) {
            return across ? QRect(bar->rect.x() + aFrom, bar->rect.y(), aTo - aFrom, bar->rect.height())
                          : QRect(bar->rect.x(), bar->rect.y() + aFrom, bar->rect.width(), aTo - aFrom);
        };
        switch (aPart) {
            case SC_ScrollBarGroove:
                return bar->rect;
            case SC_ScrollBarSlider:
                return part(at, at + slider);
            case SC_ScrollBarSubPage:
                return part(0, at);
            case SC_ScrollBarAddPage:
                return part(at + slider, length);
            default:
                return {};
        }
    }

    void drawComplexControl(ComplexControl aControl, const QStyleOptionComplex* aOption, QPainter* aPainter,
                            const QWidget* aWidget) const override {
        if (aControl == CC_SpinBox) return DrawSpinBox(*aOption, *aPainter, aWidget);
        const auto* tabs = aWidget ? AsTabs(aWidget->parentWidget()) : nullptr;
        if (aControl == CC_ToolButton && tabs) return DrawTabArrow(*aOption, *aPainter, *tabs);
        if (aControl != CC_ScrollBar) return QProxyStyle::drawComplexControl(aControl, aOption, aPainter, aWidget);
        const bool active = aOption->activeSubControls & SC_ScrollBarSlider;
        aPainter->save();
        aPainter->setRenderHint(QPainter::Antialiasing);
        aPainter->fillRect(aOption->rect, cNearWhite);
        aPainter->setPen(Qt::NoPen);
        aPainter->setBrush(active ? cGreyText : cLightGrey);
        const QRectF slider =
            QRectF(subControlRect(aControl, aOption, SC_ScrollBarSlider, aWidget)).adjusted(3, 3, -3, -3);
        const double corner = qMin(slider.width(), slider.height()) / 2;
        aPainter->drawRoundedRect(slider, corner, corner);
        aPainter->restore();
    }

    void drawControl(ControlElement aElement, const QStyleOption* aOption, QPainter* aPainter,
                     const QWidget* aWidget) const override {
        const auto* tab = qstyleoption_cast<const QStyleOptionTab*>(aOption);
        if (aElement != CE_TabBarTab || !tab || !AsTabs(aWidget))
            return QProxyStyle::drawControl(aElement, aOption, aPainter, aWidget);
        DrawTab(*tab, *aPainter, *AsTabs(aWidget));
    }

    void drawPrimitive(PrimitiveElement aElement, const QStyleOption* aOption, QPainter* aPainter,
                       const QWidget* aWidget) const override {
        if (const auto* tabs = AsTabs(aWidget)) {
            if (aElement == PE_FrameTabBarBase) DrawTabBase(*aPainter, *tabs);
            return;  // a cut tab needs no sign of its own
        }
        if (aElement == PE_PanelScrollAreaCorner) return;
        if (aElement != PE_Frame) return QProxyStyle::drawPrimitive(aElement, aOption, aPainter, aWidget);
        DrawOutline(*aPainter, aOption->rect, aOption->state & State_HasFocus ? cBlue : cSilver);
    }

private:
    static void DrawTabBase(QPainter& aPainter, const QWidget& aTabs) {
        DrawOutline(aPainter, aTabs.rect().adjusted(-9, -9, 9, 0), cSilver);  // of which only the lower edge is seen
    }
    static void DrawTab(const QStyleOptionTab& aTab, QPainter& aPainter, const TVantoTabSet2008& aTabs) {
        const auto px = [&](int a) { return aTabs.Px(a); };
        const bool selected = aTab.state & State_Selected, enabled = aTab.state & State_Enabled;
        const bool hover = enabled && aTab.state & State_MouseOver;
        const auto* arrow = aTabs.findChild<QToolButton*>();
        const int end = arrow->isVisible() ? arrow->x() - px(3) : aTabs.width();
        const QRect seen = aTab.rect & QRect(0, 0, end, aTabs.height());
        if (seen.isEmpty()) return;
        const QRect tab = seen.adjusted(0, selected ? 0 : px(3), 0, selected ? 2 : 0);  // open below
        aPainter.fillRect(tab, selected ? aTab.palette.color(QPalette::Base) : hover ? cWhite : cNearWhite);
        DrawOutline(aPainter, tab, selected ? cSilver : cLightGrey);
        if (!selected) {
            aPainter.setClipRect(seen);
            DrawTabBase(aPainter, aTabs);
            aPainter.setClipping(false);
        } else if (aTab.documentMode) {
            aPainter.fillRect(tab.x(), 0, tab.width(), px(3), cBlue);
        }
        QFont font = aTabs.font();
        font.setBold(selected);
        aPainter.setFont(font);
        aPainter.setPen(!enabled ? cGreyText : hover && !selected ? cBlue : QColor(Qt::black));
        const QRect room = seen.adjusted(px(4), selected ? px(3) - 1 : px(3), -px(4), 0);
        if (seen == aTab.rect)
            aPainter.drawText(room, Qt::AlignCenter, aTab.text);
        else
            aPainter.drawText(room, Qt::AlignLeft | Qt::AlignVCenter,
                              aPainter.fontMetrics().elidedText(aTab.text, Qt::ElideRight, room.width()));
        DrawFocus(aPainter, aTabs, seen.adjusted(px(4), px(6), -px(4), -px(3)), selected && aTabs.hasFocus());
    }
    static void DrawTabArrow(const QStyleOptionComplex& aOption, QPainter& aPainter, const TVantoTabSet2008& aTabs) {
        const auto* button = qstyleoption_cast<const QStyleOptionToolButton*>(&aOption);
        const bool enabled = aOption.state & State_Enabled;
        const int direction = button && button->arrowType == Qt::LeftArrow ? -1 : 1;
        const double zoom = aTabs.Zoomfactor(), size = 3.5 * zoom;
        aPainter.fillRect(aOption.rect, aTabs.palette().color(QPalette::Window));
        DrawTabBase(aPainter, aTabs);
        const int height = qMin(aOption.rect.height() - 2, aTabs.Px(20));
        const QRectF box(0.5, (aOption.rect.height() - height) / 2 + 0.5, aOption.rect.width() - 2, height - 1);
        aPainter.setRenderHint(QPainter::Antialiasing);
        aPainter.setPen(cLightGrey);
        aPainter.setBrush(!enabled                          ? cNearWhite
                          : aOption.state & State_Sunken    ? cLightBlue
                          : aOption.state & State_MouseOver ? cWhite
                                                            : cNearWhite);
        aPainter.drawRect(box);
        const QPointF tip = box.center() + QPointF(direction * size / 2, 0);
        aPainter.setPen(QPen(enabled ? cBlue : cLightGrey, 1.6 * zoom, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        aPainter.drawPolyline(
            QPolygonF{tip + QPointF(-direction * size, -size), tip, tip + QPointF(-direction * size, size)});
    }
    void DrawSpinBox(const QStyleOptionComplex& aOption, QPainter& aPainter, const QWidget* aWidget) const {
        const bool focus = aOption.state & State_HasFocus;
        aPainter.fillRect(aOption.rect, cWhite);
        const bool isRefused = aOption.palette.color(QPalette::Text) == cRed;
        DrawOutline(aPainter, aOption.rect, isRefused ? cRed : focus ? cBlue : cSilver, focus ? 2 : 1);
        for (const auto part : {SC_SpinBoxUp, SC_SpinBoxDown})
            DrawArrow(aPainter, subControlRect(CC_SpinBox, &aOption, part, aWidget), part == SC_SpinBoxUp,
                      aOption.activeSubControls & part ? cBlue : cGrey);
    }
};

}  // namespace

void DrawOutline(QPainter& aPainter, const QRect& aRect, QColor aColor, int aWidth) {
    const QTransform toScreen = aPainter.deviceTransform(), back = toScreen.inverted();
    const QRectF place = toScreen.mapRect(QRectF(aRect));
    constexpr double tiny = 0.01;
    const double left = std::ceil(place.left() - tiny), right = std::floor(place.right() + tiny);
    const double top = std::ceil(place.top() - tiny), bottom = std::floor(place.bottom() + tiny);
    const double line = std::max(1.0, std::floor(aWidth * toScreen.m11() + tiny));
    for (const QRectF& side : {QRectF(left, top, right - left, line), QRectF(left, bottom - line, right - left, line),
                               QRectF(left, top, line, bottom - top), QRectF(right - line, top, line, bottom - top)})
        aPainter.fillRect(back.mapRect(side), aColor);
}

void DrawArrow(QPainter& aPainter, const QRectF& aRect, bool aUp, QColor aColor) {
    const double size = qMin(aRect.width(), aRect.height() * 1.5) / 3.5, tip = aUp ? -size / 2 : size / 2;
    const QPointF centre = aRect.center();
    aPainter.save();
    aPainter.setRenderHint(QPainter::Antialiasing);
    aPainter.setPen(Qt::NoPen);
    aPainter.setBrush(aColor);
    aPainter.drawPolygon(
        QPolygonF{centre + QPointF(-size, -tip), centre + QPointF(size, -tip), centre + QPointF(0, tip)});
    aPainter.restore();
}

void SetApplicationLook() {
    QApplication::setStyle(new TLook);
    InstallSpeaker();
    QFont font;
    font.setFamilies(
        {QStringLiteral("Trebuchet MS"), QStringLiteral("Liberation Sans"), QStringLiteral("DejaVu Sans")});
    font.setPixelSize(12);
    if (QFontInfo(font).family().startsWith(QStringLiteral("DejaVu"))) font.setStretch(QFont::SemiCondensed);  // wide
    QApplication::setFont(font);
    QPalette colors(cNearWhite, cWhite);
    colors.setColor(QPalette::Base, cWhite);
    colors.setColor(QPalette::Highlight, cBlue);
    colors.setColor(QPalette::HighlightedText, cWhite);
    colors.setColor(QPalette::Link, cBlue);
    for (const auto role : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        colors.setColor(QPalette::Disabled, role, cSilver);
    QApplication::setPalette(colors);
}

void ZoomToolkitFonts(double aFactor) {
    QFont font = QApplication::font();
    font.setPixelSize(RoundHalfAwayFromZeroInt(12 * aFactor));
    if (QApplication::font("QMenu").pixelSize() == font.pixelSize()) return;
    for (const char* kind : {"QMenu", "QMenuBar", "QDialog"}) QApplication::setFont(font, kind);
    for (auto* widget : QApplication::allWidgets())  // which menus learn too late
        if (auto* menu = qobject_cast<QMenu*>(widget)) menu->setFont(font);
    QToolTip::setFont(font);
}

QString ElideLines(const QFontMetrics& aMetrics, const QString& aText, int aWidth) {
    QStringList lines = aText.split(u'\n');
    for (auto& line : lines) line = aMetrics.elidedText(line.trimmed(), Qt::ElideRight, aWidth);
    return lines.join(u'\n');
}

bool IsClickKey(const QKeyEvent& aEvent) {
    return aEvent.key() == Qt::Key_Space || aEvent.key() == Qt::Key_Return || aEvent.key() == Qt::Key_Enter;
}

QString WithAccessKey(const QString& aCaption, QString& aTaken) {
    QString result;
    bool isMarked = false;
    for (const QChar sign : aCaption) {
        if (sign == u'&') result += sign;
        if (!isMarked && sign.isLetter() && !aTaken.contains(sign, Qt::CaseInsensitive)) {
            isMarked = true;
            aTaken += sign;
            result += u'&';
        }
        result += sign;
    }
    return result;
}

void DrawFocus(QPainter& aPainter, const QWidget& aWidget, const QRect& aRect, bool aHasFocus, QColor aGaps) {
    if (!aHasFocus || !aWidget.window()->testAttribute(Qt::WA_KeyboardFocusChange)) return;
    aPainter.save();
    aPainter.setRenderHint(QPainter::Antialiasing, false);
    aPainter.setBrush(Qt::NoBrush);
    const QRect frame = aRect.adjusted(0, 0, -1, -1);
    if (aGaps.isValid()) {
        aPainter.setPen(aGaps);
        aPainter.drawRect(frame);
    }
    aPainter.setPen(QPen(cBlue, 1, Qt::DotLine));
    aPainter.drawRect(frame);
    aPainter.restore();
}
