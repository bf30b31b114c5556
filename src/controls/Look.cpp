#include "controls/Look.h"

#include <QApplication>
#include <QKeyEvent>
#include <QPainter>
#include <QPalette>
#include <QStyleFactory>

void SetApplicationLook() {
    QApplication::setStyle(QStyleFactory::create(QStringLiteral("Fusion")));
    QFont font;
    font.setFamilies(
        {QStringLiteral("Trebuchet MS"), QStringLiteral("Liberation Sans"), QStringLiteral("DejaVu Sans")});
    font.setPixelSize(12);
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

bool IsClickKey(const QKeyEvent& aEvent) {
    return aEvent.key() == Qt::Key_Space || aEvent.key() == Qt::Key_Return || aEvent.key() == Qt::Key_Enter;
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
