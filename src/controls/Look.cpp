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
#include <QToolTip>
#include <cmath>
#include "controls/TResizeBroker.h"
#include "controls/TSpeaker.h"

namespace {

// What the toolkit's own controls need to look like ours: slim scroll bars without arrows, thin grey frames.
class TLook : public QProxyStyle {
public:
    TLook() : QProxyStyle(QStringLiteral("Fusion")) {}

    int pixelMetric(PixelMetric aMetric, const QStyleOption* aOption, const QWidget* aWidget) const override {
        if (aMetric == PM_ScrollBarExtent) return RoundHalfAwayFromZeroInt(12 * qMax(1.0, gResizeBroker.GetValue()));
        // one more than the line, which the content would cover on screens with fractional scaling
        if (aMetric == PM_DefaultFrameWidth && qobject_cast<const QAbstractScrollArea*>(aWidget)) return 2;
        return QProxyStyle::pixelMetric(aMetric, aOption, aWidget);
    }
    int styleHint(StyleHint aHint, const QStyleOption* aOption, const QWidget* aWidget,
                  QStyleHintReturn* aReturn) const override {
        if (aHint == SH_ComboBox_Popup) return 0;  // the list opens below the box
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

    void drawPrimitive(PrimitiveElement aElement, const QStyleOption* aOption, QPainter* aPainter,
                       const QWidget* aWidget) const override {
        if (aElement == PE_PanelScrollAreaCorner) return;
        if (aElement != PE_Frame) return QProxyStyle::drawPrimitive(aElement, aOption, aPainter, aWidget);
        DrawOutline(*aPainter, aOption->rect, aOption->state & State_HasFocus ? cBlue : cSilver);
    }

private:
    void DrawSpinBox(const QStyleOptionComplex& aOption, QPainter& aPainter, const QWidget* aWidget) const {
        const bool focus = aOption.state & State_HasFocus;
        aPainter.fillRect(aOption.rect, cWhite);
        DrawOutline(aPainter, aOption.rect, focus ? cBlue : cSilver, focus ? 2 : 1);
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

void DrawFocus(QPainter& aPainter, const QWidget& aWidget, const QRect& aRect, bool aHasFocus) {
    if (!aHasFocus || !aWidget.window()->testAttribute(Qt::WA_KeyboardFocusChange)) return;
    aPainter.save();
    aPainter.setRenderHint(QPainter::Antialiasing, false);
    aPainter.setPen(QPen(cBlue, 1, Qt::DotLine));
    aPainter.setBrush(Qt::NoBrush);
    aPainter.drawRect(aRect.adjusted(0, 0, -1, -1));
    aPainter.restore();
}
