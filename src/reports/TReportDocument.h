#pragma once

#include <QFont>
#include <QPointF>
#include <QVector>
#include "core/GlobalTypes.h"
#include "reports/TReportData.h"

class QPainter;

// A thing with a place on the paper. Lengths in mm from the upper left corner.
struct TReportItem {
    enum TWhat { Text, Fill, Picture, Tick } What = Text;
    QRectF Place;
    struct TLine {
        QPointF Base;
        QString Text;
    };
    QVector<TLine> Lines;  // Tick: "X" when it is set
    QFont Font;
    QColor Color;
    TReportPicture Image;

    void Move(double aX, double aY);
    QString Whole() const;  // its lines, joined by blanks
};

struct TReportPage {
    TDocuType Kind;
    QSizeF Size;
    QVector<TReportItem> Items;
};

// The finished pages: the same for preview, printer and PDF.
class TReportDocument {
public:
    QVector<TReportPage> Pages;
    void Paint(QPainter& aPainter, int aPage) const;  // the painter's unit is 1 mm

    // Fonts have this many pixels for each mm: texts are as wide on the screen as on paper.
    static constexpr double cFontPixels = 100;
};
