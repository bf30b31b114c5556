#include "reports/TReportDocument.h"

#include <QPainter>

void TReportItem::Move(double aX, double aY) {
    Place.translate(aX, aY);
    for (auto& line : Lines) line.Base += QPointF(aX, aY);
}

QString TReportItem::Whole() const {
    QStringList texts;
    for (const auto& line : Lines) texts.append(line.Text);
    return texts.join(u' ');
}

static void PaintTick(QPainter& aPainter, const TReportItem& aTick) {
    aPainter.setPen(QPen(aTick.Color, 0.2));
    aPainter.drawRect(aTick.Place);
    if (aTick.Whole() != u"X") return;
    const QRectF inner = aTick.Place.adjusted(0.5, 0.5, -0.5, -0.5);
    aPainter.setPen(QPen(aTick.Color, 0.45));
    aPainter.drawLine(inner.topLeft(), inner.bottomRight());
    aPainter.drawLine(inner.topRight(), inner.bottomLeft());
}

void TReportDocument::Paint(QPainter& aPainter, int aPage) const {
    // Lossless: else a PDF holds the pictures as JPEG.
    aPainter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform |
                            QPainter::LosslessImageRendering);
    for (const TReportItem& item : Pages[aPage].Items) {
        switch (item.What) {
            case TReportItem::Fill:
                aPainter.fillRect(item.Place, item.Color);
                break;
            case TReportItem::Picture:
                item.Image.Paint(aPainter, item.Place);
                break;
            case TReportItem::Tick:
                PaintTick(aPainter, item);
                break;
            case TReportItem::Text:
                aPainter.save();
                aPainter.scale(1 / cFontPixels, 1 / cFontPixels);
                aPainter.setFont(item.Font);
                aPainter.setPen(item.Color);
                for (const auto& line : item.Lines) aPainter.drawText(line.Base * cFontPixels, line.Text);
                aPainter.restore();
        }
    }
}
