/*
 * Paints small fixed pictures (a logo, file kinds, symbols) by code and hands them out as images
 * by name. DrawSign finds the name in its table, makes an image of the listed size on the wanted
 * ground and lets the listed function paint it. Those functions use absolute coordinates that suit
 * just that size, so size and function must change together. The logo and the sheets get their
 * letters from DrawWord.
 */
#include "catalogue/Drawings.h"

#include <QHash>
#include <cmath>
#include "catalogue/Solid.h"

namespace {

// Letters of strokes 3 wide in a field of 10 × 14, cut off above and below; so pictures need no font.
void DrawWord(QPainter& aPainter, const QString& aWord, QPointF aPlace, double aHeight, double aGap,
              const QColor& aColor) {
    // Built once, at the first call. Strokes along y = 1.5 or 12.5 fill the field exactly to its
    // edge, as they are 3 wide. A letter without a path here yields an empty one: it leaves a gap,
    // and the next letter still moves on.
    static const QHash<QChar, QPainterPath> letters = [] {
        const auto lines = [](std::initializer_list<QPointF> aPoints) {
            QPainterPath path;
            path.addPolygon(QPolygonF(QList<QPointF>(aPoints)));
            return path;
        };
        QHash<QChar, QPainterPath> paths;
        paths['V'] = lines({{0, 0}, {5, 14}, {10, 0}});
        paths['A'] = lines({{0, 14}, {5, 0}, {10, 14}});
        paths['N'] = lines({{0, 14}, {0, 0}, {10, 14}, {10, 0}});
        paths['T'] = lines({{1, 1.5}, {9, 1.5}});
        // The stem starts at 3 because its square cap adds 1.5, which takes it into the bar.
        paths['T'].addPath(lines({{5, 3}, {5, 14}}));
        paths['O'].addRoundedRect(0, 1.5, 10, 11, 5, 5);
        paths['P'] = lines({{0, 14}, {0, 1.5}, {5, 1.5}});
        paths['P'].cubicTo(11, 1.5, 11, 8.5, 5, 8.5);
        paths['P'].lineTo(0, 8.5);
        paths['D'] = lines({{0, 1.5}, {0, 12.5}, {4, 12.5}});
        paths['D'].cubicTo(12, 12.5, 12, 1.5, 4, 1.5);
        paths['D'].closeSubpath();
        paths['F'] = lines({{8, 1.5}, {0, 1.5}, {0, 14}});
        paths['F'].addPath(lines({{0, 7.5}, {6, 7.5}}));
        paths['C'].moveTo(9, 3);
        paths['C'].cubicTo(5, 0, 0, 2, 0, 7);
        paths['C'].cubicTo(0, 12, 5, 14, 9, 11);
        return paths;
    }();
    aPainter.save();
    aPainter.translate(aPlace);
    aPainter.scale(aHeight / 14, aHeight / 14);
    // Set before the loop moves the origin, so one rectangle holds for the entire word. It cuts
    // the mitred tips of V, A and N and the caps that stick out beyond 0 and 14, which gives all
    // letters the same height.
    aPainter.setClipRect(QRectF(-2, 0, aWord.size() * (10 + aGap), 14));
    aPainter.setPen(QPen(aColor, 3, Qt::SolidLine, Qt::SquareCap, Qt::MiterJoin));
    aPainter.setBrush(Qt::NoBrush);
    for (const QChar letter : aWord) {
        aPainter.drawPath(letters[letter]);
        aPainter.translate(10 + aGap, 0);
    }
    aPainter.restore();
}

// A sheet with its kind on a band, readable down to 16 pixels.
void DrawSheet(QPainter& aPainter, const QString& aWord, const QColor& aBand) {
    aPainter.setPen(QPen(Ink::Line, 3, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    aPainter.setBrush(Ink::Hole);
    aPainter.drawPolygon(QPolygonF{{11, 3}, {39, 3}, {53, 17}, {53, 61}, {11, 61}});
    aPainter.drawPolyline(QPolygonF{{39, 3}, {39, 17}, {53, 17}});
    // The band is wider than the sheet and covers its outline, so it must come after it. It spans
    // y 24 to 51; the word, 15 high from 30, leaves 6 free above and below.
    aPainter.fillRect(QRectF(2, 24, 60, 27), aBand);
    DrawWord(aPainter, aWord, {8, 30}, 15, 5.5, Qt::white);
}

void DrawPdf(QPainter& aPainter) { DrawSheet(aPainter, QStringLiteral("PDF"), QColor(196, 40, 34)); }
void DrawCad(QPainter& aPainter) { DrawSheet(aPainter, QStringLiteral("CAD"), QColor(0, 110, 176)); }
void DrawLogo(QPainter& aPainter) { DrawWord(aPainter, QStringLiteral("VANTO"), {26, 14}, 84, 11, Ink::Moved); }

void DrawStars(QPainter& aPainter) {
    aPainter.setPen(Qt::NoPen);
    aPainter.setBrush(Ink::Moved);
    for (const int x : {18, 54, 90}) {
        QPolygonF star;
        for (int i = 0; i < 10; ++i) {
            // Even points are tips, odd ones notches, 36° apart, starting straight up. A star
            // reaches 16 up but only 16 · cos 36° ≈ 12.9 down, hence the centre at 19 rather than
            // at half the height of 36.
            const double angle = M_PI * (i / 5.0 - 0.5), r = i % 2 ? 6.7 : 16;
            star.append({x + r * std::cos(angle), 19 + r * std::sin(angle)});
        }
        aPainter.drawPolygon(star);
    }
}

// Rolling bearing as the dial of a clock.
void DrawServiceLife(QPainter& aPainter) {
    aPainter.scale(3, 3);
    const QPointF centre(60, 60);
    aPainter.setPen(QPen(Ink::Line, 2));
    // From large to small, as each disc covers the middle of the one before: what stays visible is
    // an outer ring from 54 to 46 and an inner one from 32 to 24.
    for (const auto& [r, colour] :
         {std::pair(54, Ink::Body), std::pair(46, Ink::Hole), std::pair(32, Ink::Body), std::pair(24, Ink::Hole)}) {
        aPainter.setBrush(colour);
        aPainter.drawEllipse(centre, r, r);
    }
    aPainter.setBrush(Ink::Moved);
    // Twelve balls for the hours. They reach from 39 - 6.4 = 32.6 to 45.4 and so fit between the
    // rings without touching them.
    for (int i = 0; i < 12; ++i)
        aPainter.drawEllipse(centre + QPointF(39 * std::cos(i * M_PI / 6), 39 * std::sin(i * M_PI / 6)), 6.4, 6.4);
    aPainter.setPen(QPen(Ink::Line, 4, Qt::SolidLine, Qt::RoundCap));
    aPainter.drawPolyline(QPolygonF{centre + QPointF(0, -17), centre, centre + QPointF(11, 6)});
}

// Two arrows that chase each other.
void DrawUpdate(QPainter& aPainter) {
    aPainter.setBrush(Qt::NoBrush);
    for (const int start : {20, 200}) {
        aPainter.setPen(QPen(Ink::Moved, 9, Qt::SolidLine, Qt::FlatCap));
        // Qt counts arcs in sixteenths of a degree, counterclockwise from three o'clock. The arcs
        // run from 40° to 165° and from 220° to 345°, which leaves 55° for each head.
        aPainter.drawArc(QRectF(18, 18, 60, 60), (start + 20) * 16, 125 * 16);
        const double angle = (start + 20) * M_PI / 180;
        const QPointF end = QPointF(48, 48) + 30 * QPointF(std::cos(angle), -std::sin(angle));
        // Unit vectors at the start of the arc, with y downwards: "out" leads away from the
        // centre, "on" clockwise along the circle. The head therefore continues the arc backwards
        // from its start, and the flat cap ends at its base.
        const QPointF out(std::cos(angle), -std::sin(angle)), on(std::sin(angle), std::cos(angle));
        aPainter.setPen(Qt::NoPen);
        aPainter.setBrush(Ink::Moved);
        aPainter.drawPolygon(QPolygonF{end + out * 13, end - out * 13, end + on * 19});
        aPainter.setBrush(Qt::NoBrush);
    }
}

void DrawWarning(QPainter& aPainter) {
    aPainter.setPen(QPen(Ink::Line, 5, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    aPainter.setBrush(QColor(255, 196, 0));
    aPainter.drawPolygon(QPolygonF{{32, 6}, {60, 57}, {4, 57}});
    aPainter.setPen(QPen(Ink::Line, 7, Qt::SolidLine, Qt::RoundCap));
    aPainter.drawLine(QPointF(32, 25), QPointF(32, 38));
    // A point takes the shape of the round cap: a dot 7 wide, like the line above it.
    aPainter.drawPoint(QPointF(32, 49));
}

}  // namespace

QImage DrawSign(const QString& aName, const QColor& aGround) {
    static const struct {
        const char* Name;
        QSize Size;
        void (*Draw)(QPainter&);
    } signs[] = {{"logo", {640, 112}, DrawLogo},
                 {"update", {96, 96}, DrawUpdate},
                 {"warning", {64, 64}, DrawWarning},
                 {"stars", {108, 36}, DrawStars},
                 {"pdf", {64, 64}, DrawPdf},
                 {"cad", {64, 64}, DrawCad},
                 {"service-life", {360, 360}, DrawServiceLife}};
    for (const auto& [name, size, draw] : signs) {
        if (aName != QLatin1StringView(name)) continue;
        // With an alpha channel, so that a transparent ground stays transparent.
        QImage image(size, QImage::Format_ARGB32);
        image.fill(aGround);
        QPainter painter(&image);
        painter.setRenderHint(QPainter::Antialiasing);
        draw(painter);
        return image;
    }
    // An unknown name gives a null image.
    return {};
}
