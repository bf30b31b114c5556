#include "catalogue/Drawings.h"

#include <QHash>
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include "catalogue/Solid.h"

namespace {

using TDraw = TFaces::TDraw;

const QColor Motor(96, 106, 116);

// --- what is seen in a cut ---

void DrawCut(QPainter& aPainter, const QRectF& aWindow, const TDraw& aInside) {
    QPainterPath window;
    window.addRoundedRect(aWindow, 3, 3);
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    aPainter.setBrush(Ink::Hole);
    aPainter.drawPath(window);
    aPainter.save();
    aPainter.setClipPath(window, Qt::IntersectClip);
    aInside(aPainter);
    aPainter.restore();
    aPainter.setBrush(Qt::NoBrush);
    aPainter.drawPath(window);
}

void DrawBelt(QPainter& aPainter, const QRectF& aWindow) {
    const double pitch = 7;
    for (const bool upper : {true, false}) {
        const double y = upper ? aWindow.bottom() - aWindow.height() * 0.2 : aWindow.top() + aWindow.height() * 0.2;
        const double tooth = upper ? -3 : 3;  // inwards
        aPainter.setPen(Qt::NoPen);
        aPainter.setBrush(Ink::Line);
        aPainter.drawRect(QRectF(aWindow.left(), y - 1, aWindow.width(), 2));
        for (double x = aWindow.left() + 2; x < aWindow.right(); x += pitch)
            aPainter.drawRect(QRectF(x, y, pitch * 0.5, tooth).normalized());
    }
}

void DrawScrew(QPainter& aPainter, const QRectF& aWindow, double aPitch) {
    const double r = aWindow.height() * 0.3, y = aWindow.center().y();
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    aPainter.setBrush(Ink::Dark);
    aPainter.drawRect(QRectF(aWindow.left() - 5, y - r, aWindow.width() + 10, 2 * r));
    for (double x = aWindow.left() - aPitch; x < aWindow.right() + aPitch; x += aPitch)
        aPainter.drawLine(QPointF(x, y - r), QPointF(x + aPitch * 0.7, y + r));
}

void DrawMagnets(QPainter& aPainter, const QRectF& aWindow) {
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    const double width = 9, height = aWindow.height() * 0.6;
    for (int i = 0; i * width < aWindow.width(); ++i) {
        aPainter.setBrush(i % 2 ? Ink::Body : Ink::Line);
        aPainter.drawRect(QRectF(aWindow.left() + i * width, aWindow.center().y() - height / 2, width, height));
    }
}

void DrawDrive(QPainter& aPainter, QChar aDrive, const QRectF& aWindow) {
    DrawCut(aPainter, aWindow, [&](QPainter& aInside) {
        if (aDrive == '1')
            DrawBelt(aInside, aWindow);
        else if (aDrive == '5')
            DrawMagnets(aInside, aWindow);
        else
            DrawScrew(aInside, aWindow, aDrive == '3' ? 4 : 7);
    });
}

// Two pulleys with their belt, or a pinion in its wheel.
void DrawRotaryDrive(QPainter& aPainter, QChar aDrive, const QRectF& aWindow) {
    DrawCut(aPainter, aWindow, [&](QPainter& aInside) {
        const double y = aWindow.center().y(), big = aWindow.height() * 0.38, small = big * 0.55;
        const double x1 = aWindow.left() + big + 5;
        aInside.setBrush(Ink::Dark);
        if (aDrive == '1') {
            const double x2 = aWindow.right() - small - 6;
            Ink::SetPen(aInside, Ink::Line, 2);
            for (const int side : {-1, 1}) aInside.drawLine(QPointF(x1, y + side * big), QPointF(x2, y + side * small));
            for (const auto& [x, r] : {std::pair(x1, big), std::pair(x2, small)})
                aInside.drawEllipse(QPointF(x, y), r, r);
        } else {
            for (const auto& [x, r, teeth] : {std::tuple(x1, big, 16), std::tuple(x1 + big + small + 1, small, 9)}) {
                QPainterPath wheel;
                for (int i = 0; i < 4 * teeth; ++i) {
                    const double angle = 2 * M_PI * (i - 0.5) / (4 * teeth), d = i % 4 < 2 ? r + 1 : r - 2;
                    const QPointF point(x + d * std::cos(angle), y + d * std::sin(angle));
                    i ? wheel.lineTo(point) : wheel.moveTo(point);
                }
                wheel.closeSubpath();
                Ink::SetPen(aInside, Ink::Line, Ink::Fine);
                aInside.drawPath(wheel);
            }
        }
    });
}

// Balls, rollers or bars on the long side of what moves.
void DrawBearings(QPainter& aPainter, QChar aGuide, double aLength, double aBottom = 1) {
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    aPainter.setBrush(Ink::Hole);
    if (aGuide == '3') {
        aPainter.drawRect(QRectF(5, aBottom, aLength - 10, 3.5));
    } else if (aGuide == '2') {
        for (const double x : {0.22, 0.78}) aPainter.drawEllipse(QPointF(aLength * x, aBottom + 4.5), 4.5, 4.5);
    } else if (aGuide != '0') {
        const double r = aGuide == '4' ? 3.2 : 2.2;
        const int count = int((aLength - 6) / (2.7 * r));
        for (int i = 0; i < count; ++i)
            aPainter.drawEllipse(QPointF(aLength / 2 + (i - (count - 1) / 2.0) * 2.7 * r, aBottom + r), r, r);
    }
}

void DrawHoles(QPainter& aPainter, double aLength, double aWidth) {
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    aPainter.setBrush(Ink::Hole);
    for (const double x : {7.0, aLength - 7})
        for (const double y : {7.0, aWidth - 7}) aPainter.drawEllipse(QPointF(x, y), 2.2, 2.2);
}

// --- the constructions; each gives the middle of the face that carries the load ---

constexpr float Length = 190;

float Width(const TAxisLook& aLook) { return 30 + aLook.Size * 0.22f; }

void AddOwnMotor(TSolidScene& aScene, float aWidth) {
    aScene.Box({-34, aWidth * 0.08f, aWidth * 0.08f}, {0, aWidth * 0.92f, aWidth * 0.92f}, Motor);
}

TFaces Profile(QChar aDrive, float aLength, float aHeight, double aWindow) {
    return {.Front = [=](QPainter& aPainter) {
        Ink::SetPen(aPainter, Ink::Dark, Ink::Fine);
        for (const double z : {0.1, 0.9}) aPainter.drawLine(QPointF(1, aHeight * z), QPointF(aLength - 1, aHeight * z));
        DrawDrive(aPainter, aDrive, QRectF(12, aHeight * 0.2, aWindow, aHeight * 0.6));
    }};
}

QVector3D AddGantry(TSolidScene& aScene, const TAxisLook& aLook, bool aSupported) {
    const float w = Width(aLook), h = w * 0.86f, cap = 18;
    const QChar drive = aLook.DrvTyp[1], guide = aLook.DrvTyp[2], design = aLook.DrvTyp[3];
    const bool isLong = design == '2' || design == '4', covered = design == '3' || design == '4' || design == '7';
    const float slide = isLong ? 78 : 52, from = 108 - slide / 2;
    aScene.Box({cap, 0, 0}, {Length - cap, w, h}, Ink::Body, Profile(drive, Length - 2 * cap, h, 62));
    for (const float x : {0.f, Length - cap})
        aScene.Box({x, -1, -1}, {x + cap, w + 1, h + 4}, Ink::Dark, {.Front = [=](QPainter& aPainter) {
                       if (drive != '1') return;
                       Ink::SetPen(aPainter, Ink::Line, Ink::Fine);  // shaft of the pulley
                       aPainter.setBrush(Ink::Hole);
                       aPainter.drawEllipse(QPointF(cap / 2, h / 2 + 1), 5, 5);
                   }});
    if (aLook.HasMotor) AddOwnMotor(aScene, w);
    float top = h;
    const auto rail = [&](float aFrom, float aTo, float aHeight) {
        aScene.Box({cap, w * aFrom, h}, {Length - cap, w * aTo, h + aHeight}, Ink::Dark);
        top = h + aHeight;
    };
    if (covered) {
        rail(0.1f, 0.9f, 2);
    } else if (guide == '4') {
        rail(0.06f, 0.32f, 4);
        rail(0.68f, 0.94f, 4);
    } else if (guide != '0') {
        rail(0.33f, 0.67f, 4);
    }
    const float height = aLook.DrvTyp.endsWith(u"00") ? 9 : 15;
    aScene.Box({from, -2, top}, {from + slide, w + 2, top + height}, Ink::Moved,
               {.Front = [=](QPainter& aPainter) { DrawBearings(aPainter, guide, slide); },
                .Top = [=](QPainter& aPainter) { DrawHoles(aPainter, slide, w + 4); }});
    if (aSupported)
        for (const float x : {-14.f, Length + 2}) aScene.Box({x, -4, -30}, {x + 12, w + 4, h}, Ink::Dark);
    return {from + slide / 2, w / 2, top + height};
}

QVector3D AddCantilever(TSolidScene& aScene, const TAxisLook& aLook) {
    const float w = Width(aLook) * 0.8f, h = w * 0.9f, from = 40, to = 100;
    const QChar drive = aLook.DrvTyp[1], guide = aLook.DrvTyp[2];
    const auto slot = [=](QPainter& aPainter) {
        Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
        for (const double z : {0.3, 0.7}) aPainter.drawLine(QPointF(1, h * z), QPointF(85, h * z));
    };
    aScene.Box({0, 0, 0}, {from, w, h}, Ink::Moved);
    aScene.Box({to, 0, 0}, {Length - 8, w, h}, Ink::Moved, {.Front = slot});
    aScene.Box({Length - 8, -3, -3}, {Length, w + 3, h + 3}, Ink::Moved);
    aScene.Box({from, -7, -6}, {to, w + 7, h + 20}, Ink::Body, {.Front = [=](QPainter& aPainter) {
                   DrawDrive(aPainter, drive, QRectF(7, h * 0.62, to - from - 14, h * 0.55 + 8));
                   DrawBearings(aPainter, guide, to - from, 7);
               }});
    return {Length, w / 2, h / 2};
}

QVector3D AddMiniSlide(TSolidScene& aScene, const TAxisLook& aLook) {
    const float w = Width(aLook) * 1.15f, h = w * 0.6f;
    const QChar drive = aLook.DrvTyp[1], guide = aLook.DrvTyp[2];
    aScene.Box({0, 0, 0}, {130, w, h}, Ink::Body, Profile(drive, 130, h, 80));
    aScene.Box({28, 3, h}, {160, w - 3, h + 13}, Ink::Moved,
               {.Front = [=](QPainter& aPainter) { DrawBearings(aPainter, guide, 104); },
                .Top = [=](QPainter& aPainter) { DrawHoles(aPainter, 132, w - 6); }});
    aScene.Box({160, 1, 4}, {168, w - 1, h + 13}, Ink::Moved);
    return {94, w / 2, h + 13};
}

QVector3D AddCylinder(TSolidScene& aScene, const TAxisLook& aLook) {
    const float w = Width(aLook), body = 122, rod = w * 0.2f, middle = w / 2;
    const bool guided = aLook.DrvTyp[2] != '0';
    aScene.Box({0, 0, 0}, {body, w, w}, Ink::Body, Profile(aLook.DrvTyp[1], body, w, 70));
    aScene.Box({body, -1, -1}, {body + 16, w + 1, w + 1}, Ink::Dark);
    if (aLook.HasMotor) AddOwnMotor(aScene, w);
    aScene.Cylinder({body + 16, middle, middle}, 0, 40, rod, Ink::Moved);
    if (!guided) {
        aScene.Cylinder({body + 56, middle, middle}, 0, 14, rod * 0.6f, Ink::Dark);  // thread
        return {body + 70, middle, middle};
    }
    // a unit with two rods above the cylinder holds the front plate
    const float low = w + 1, high = low + 22;
    aScene.Box({62, 0, low}, {body + 16, w, high}, Ink::Body,
               {.Front = [=](QPainter& aPainter) { DrawBearings(aPainter, aLook.DrvTyp[2], body - 46, 8); }});
    for (const float y : {0.2f, 0.8f}) aScene.Cylinder({body + 16, w * y, low + 11}, 0, 40, 5, Ink::Body);
    aScene.Box({body + 56, -2, 2}, {body + 66, w + 2, high}, Ink::Moved);
    return {body + 66, middle, high / 2};
}

// A turning plate with its bolt circle, standing on aCentre.
void AddPlate(TSolidScene& aScene, QVector3D aCentre, float aRadius) {
    const float height = aRadius * 0.4f;
    aScene.Cylinder(aCentre, 2, height, aRadius, Ink::Moved);
    aScene.Cylinder(aCentre + QVector3D(0, 0, height), 2, 0.5f, aRadius * 0.3f, Ink::Hole);
    for (int i = 0; i < 6; ++i) {
        const float angle = float(i * M_PI / 3 + 0.3), r = aRadius * 0.68f;
        aScene.Cylinder(aCentre + QVector3D(r * std::cos(angle), r * std::sin(angle), height), 2, 0.5f, aRadius * 0.08f,
                        Ink::Hole);
    }
}

QVector3D AddRotaryModule(TSolidScene& aScene, const TAxisLook& aLook) {
    const float width = 92, length = 130, h = 46;
    const QChar drive = aLook.DrvTyp[1];
    aScene.Box({0, 0, 0}, {length, width, h}, Ink::Body, {.Front = [=](QPainter& aPainter) {
                   DrawRotaryDrive(aPainter, drive, QRectF(12, 6, length - 24, h - 12));
               }});
    if (aLook.HasMotor) aScene.Box({length, 14, 2}, {length + 44, width - 14, h - 2}, Motor);
    AddPlate(aScene, {50, width / 2, h}, 32);
    return {50, width / 2, h + 13};
}

QVector3D AddAxis(TSolidScene& aScene, const TAxisLook& aLook, bool aSupported = false) {
    switch (aLook.DrvTyp[0].digitValue()) {
        case 1:
            return AddGantry(aScene, aLook, aSupported);
        case 2:
            return AddCantilever(aScene, aLook);
        case 3:
            return AddMiniSlide(aScene, aLook);
        case 4:
            return AddCylinder(aScene, aLook);
        default:
            return AddRotaryModule(aScene, aLook);
    }
}

// --- arrows on top of a scene; their size is the same in every picture ---

double Pixel(const QPainter& aPainter) { return 1 / aPainter.transform().m11(); }

void DrawHead(QPainter& aPainter, QPointF aFrom, QPointF aTo, const QColor& aColor) {
    const QPointF line = aTo - aFrom;
    const QPointF along = line / std::hypot(line.x(), line.y()) * 11 * Pixel(aPainter);
    const QPointF across(-along.y() * 0.45, along.x() * 0.45);
    aPainter.setBrush(aColor);
    aPainter.setPen(Qt::NoPen);
    aPainter.drawPolygon(QPolygonF{aTo + along * 0.5, aTo - along * 0.5 + across, aTo - along * 0.5 - across});
}

void DrawArrow(QPainter& aPainter, QPointF aFrom, QPointF aTo, const QColor& aColor, bool aBothEnds = false) {
    Ink::SetPen(aPainter, aColor, 2.4);
    aPainter.drawLine(aFrom, aTo);
    DrawHead(aPainter, aFrom, aTo, aColor);
    if (aBothEnds) DrawHead(aPainter, aTo, aFrom, aColor);
}

// Around an upright axis, in front of it.
void DrawTurn(QPainter& aPainter, const TSolidScene& aScene, QVector3D aCentre, float aRadius) {
    QPolygonF arc;
    for (int i = 0; i <= 40; ++i) {
        const float angle = float((-150 + 4 * i) * M_PI / 180);
        arc.append(aScene.Project(aCentre + QVector3D(aRadius * std::cos(angle), aRadius * std::sin(angle), 0)));
    }
    Ink::SetPen(aPainter, Ink::Arrow, 2.4);
    aPainter.setBrush(Qt::NoBrush);
    aPainter.drawPolyline(arc);
    DrawHead(aPainter, arc[38], arc[40], Ink::Arrow);
}

}  // namespace

QImage DrawAxis(const TAxisLook& aLook, QSize aSize) {
    TSolidScene scene;
    AddAxis(scene, aLook);
    return scene.Draw(aSize);
}

QImage DrawMotor(const TMotorLook& aLook, QSize aSize) {
    TSolidScene scene;
    const float w = 60, length = float(w * aLook.Length), flange = 8;
    const TDraw fins = [=](QPainter& aPainter) {
        if (aLook.Type != 1) return;
        Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
        for (double x = 4; x < length - 20; x += 4) aPainter.drawLine(QPointF(x, 0), QPointF(x, w));
    };
    if (aLook.HasEncoder) scene.Box({-18, 7, 7}, {0, w - 7, w - 7}, Ink::Dark);
    if (aLook.Type == 1) {
        scene.Box({0, 0, 0}, {9, w, w}, Ink::Body);
        scene.Box({9, 1, 1}, {length - 9, w - 1, w - 1}, Ink::Dark, {.Front = fins, .Top = fins});
        scene.Box({length - 9, 0, 0}, {length, w, w}, Ink::Body);
    } else {
        scene.Box({0, 2, 2}, {length, w - 2, w - 2}, Motor);
    }
    scene.Box({length, 0, 0}, {length + flange, w, w}, Ink::Body, {.End = [=](QPainter& aPainter) {
                  Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
                  aPainter.setBrush(Ink::Hole);
                  for (const double y : {7.0, w - 7.0})
                      for (const double z : {7.0, w - 7.0}) aPainter.drawEllipse(QPointF(y, z), 2.6, 2.6);
              }});
    const QVector3D front(length + flange, w / 2, w / 2);
    scene.Cylinder(front, 0, 4, 19, Ink::Body);
    scene.Cylinder(front + QVector3D(4, 0, 0), 0, 26, 7, Ink::Moved);
    if (aLook.Type == 5) {  // electronics on its back
        scene.Box({0, 8, w - 2}, {length - 6, w - 8, w + 20}, Ink::Body);
        for (int i = 0; i < aLook.Plugs; ++i) scene.Cylinder({12 + i * 17.f, w / 2, w + 20}, 2, 9, 6, Ink::Dark);
    } else if (aLook.Type == 1) {
        for (int i = 0; i < aLook.Plugs; ++i) scene.Box({3 + i * 17.f, 20, w}, {15 + i * 17.f, 40, w + 9}, Ink::Dark);
    } else {
        for (int i = 0; i < aLook.Plugs; ++i) {
            scene.Box({4 + i * 22.f, 20, w - 2}, {20 + i * 22.f, 40, w + 8}, Motor);
            scene.Cylinder({12 + i * 22.f, 30, w + 8}, 2, 12, 7, Ink::Dark);
        }
    }
    return scene.Draw(aSize);
}

QImage DrawController(const TControllerLook& aLook, QSize aSize) {
    TSolidScene scene;
    const float w = float(aLook.Width), h = float(aLook.Height), depth = 70;
    scene.Box({0, 0, 0}, {w, depth, h}, Ink::Body,
              {.Front =
                   [=](QPainter& aPainter) {
                       Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
                       double top = h - 6;
                       aPainter.setBrush(Ink::Moved);
                       aPainter.drawRect(QRectF(0, top - 4, w, 6));
                       top -= 10;
                       if (aLook.HasDisplay) {
                           aPainter.setBrush(QColor(40, 58, 72));
                           aPainter.drawRect(QRectF(w * 0.18, top - 18, w * 0.64, 16));
                           aPainter.setBrush(Ink::Hole);
                           for (const double x : {0.27, 0.5, 0.73})
                               aPainter.drawEllipse(QPointF(w * x, top - 25), 2.4, 2.4);
                           top -= 34;
                       }
                       const double pitch = (top - 4) / aLook.Plugs;
                       for (int i = 0; i < aLook.Plugs; ++i) {
                           const QRectF plug(w * 0.2, 5 + i * pitch, w * 0.6, pitch * 0.66);
                           aPainter.setBrush(Ink::Dark);
                           aPainter.drawRect(plug);
                           aPainter.setBrush(Ink::Line);
                           const int pins = std::max(2, int(plug.width() / 7));
                           for (int k = 0; k < pins; ++k)
                               aPainter.drawEllipse(
                                   QPointF(plug.left() + plug.width() * (k + 0.5) / pins, plug.center().y()), 1.2, 1.2);
                       }
                   },
               .Top =
                   [=](QPainter& aPainter) {
                       Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
                       for (double y = 14; y < depth - 8; y += 6)
                           aPainter.drawLine(QPointF(w * 0.2, y), QPointF(w * 0.8, y));
                   }});
    return scene.Draw(aSize);
}

QImage DrawLoadCase(const TLoadLook& aLook, QSize aSize) {
    TSolidScene scene;
    scene.Turn(aLook.Roll, aLook.Rise);
    const QVector3D slide = AddAxis(scene, aLook.Axis, aLook.Supported);
    // to the side on which the three arms don't cover each other
    const auto distance = [&](QVector3D aArms) {
        const QPointF line = scene.Project(aArms) - scene.Project({});
        return std::hypot(line.x(), line.y());
    };
    const QVector3D left(46, 38, 44), right(46, -38, 44),
        mass = slide + (distance(left) > distance(right) ? left : right);
    const QVector3D fall = mass + scene.Down() * 56;
    for (const QVector3D& point : {mass - scene.Down() * 12, mass + QVector3D(10, 0, 0), fall + scene.Down() * 8})
        scene.Include(point);
    return scene.Draw(aSize, [&](QPainter& aPainter) {
        const double pixel = Pixel(aPainter);
        const QVector3D arms = mass - slide, down = scene.Down();
        std::array<int, 3> order{0, 1, 2};  // the upright one first: gravity would cover it at the end
        std::ranges::sort(order, std::greater(), [&](int aAxis) { return std::abs(down[aAxis]); });
        std::vector<QVector3D> corners{slide};
        for (const int axis : order) {
            corners.push_back(corners.back());
            corners.back()[axis] += arms[axis];
        }
        DrawArrow(aPainter, scene.Project(mass), scene.Project(fall), Ink::Arrow);
        Ink::SetPen(aPainter, Ink::Line, 1.8);
        for (int i = 0; i < 3; ++i) aPainter.drawLine(scene.Project(corners[i]), scene.Project(corners[i + 1]));
        aPainter.setBrush(Ink::Hole);
        for (int i = 0; i < 3; ++i) aPainter.drawEllipse(scene.Project(corners[i]), 2.6 * pixel, 2.6 * pixel);
        // centre of mass: a disc in quarters
        const double r = 8 * pixel;
        const QRectF disc(scene.Project(mass) - QPointF(r, r), QSizeF(2 * r, 2 * r));
        aPainter.drawEllipse(disc);
        aPainter.setBrush(Ink::Line);
        for (const int start : {0, 180}) aPainter.drawPie(disc, start * 16, 90 * 16);
    });
}

namespace {

// A picture in its own units, for signs without depth.
QImage DrawFlat(QSize aSize, const TDraw& aDraw, const QColor& aGround = Qt::white) {
    QImage image(aSize, QImage::Format_RGB32);
    image.fill(aGround);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    aDraw(painter);
    return image;
}

// Letters of straight strokes and bows in a field of 10 × 14, so that pictures need no font.
void DrawWord(QPainter& aPainter, const QString& aWord, QPointF aPlace, double aHeight, double aWidth, double aGap,
              const QColor& aColor) {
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
        paths['T'] = lines({{0, 0}, {10, 0}});
        paths['T'].addPath(lines({{5, 0}, {5, 14}}));
        paths['O'].addRoundedRect(0, 0, 10, 14, 5, 5.5);
        paths['P'] = lines({{0, 14}, {0, 0}, {5, 0}});
        paths['P'].cubicTo(11, 0, 11, 8, 5, 8);
        paths['P'].lineTo(0, 8);
        paths['D'] = lines({{0, 0}, {0, 14}, {4, 14}});
        paths['D'].cubicTo(12, 14, 12, 0, 4, 0);
        paths['D'].closeSubpath();
        paths['F'] = lines({{9, 0}, {0, 0}, {0, 14}});
        paths['F'].addPath(lines({{0, 7}, {7, 7}}));
        paths['C'].moveTo(10, 2.5);
        paths['C'].cubicTo(6, -2.5, 0, -0.5, 0, 7);
        paths['C'].cubicTo(0, 14.5, 6, 16.5, 10, 11.5);
        return paths;
    }();
    aPainter.save();
    aPainter.translate(aPlace);
    aPainter.scale(aHeight / 14, aHeight / 14);
    aPainter.setPen(QPen(aColor, aWidth, Qt::SolidLine, Qt::FlatCap, Qt::MiterJoin));
    aPainter.setBrush(Qt::NoBrush);
    for (const QChar letter : aWord) {
        aPainter.drawPath(letters[letter]);
        aPainter.translate(10 + aGap, 0);
    }
    aPainter.restore();
}

// A sheet with its kind, readable down to 16 pixels.
QImage DrawSheet(const QString& aWord, const QColor& aBand, bool aSelectedRow) {
    const QColor ground = aSelectedRow ? QColor(166, 202, 240) : QColor(Qt::white);
    return DrawFlat(
        {64, 64},
        [&](QPainter& aPainter) {
            aPainter.setPen(QPen(Ink::Line, 3, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
            aPainter.setBrush(Ink::Hole);
            aPainter.drawPolygon(QPolygonF{{11, 3}, {39, 3}, {53, 17}, {53, 61}, {11, 61}});
            aPainter.drawPolyline(QPolygonF{{39, 3}, {39, 17}, {53, 17}});
            aPainter.setPen(Qt::NoPen);
            aPainter.setBrush(aBand);
            aPainter.drawRect(QRectF(2, 24, 60, 27));
            DrawWord(aPainter, aWord, {8, 30}, 15, 3, 5.5, Qt::white);
        },
        ground);
}

// A body that turns about an upright axis.
QImage DrawTurning(const std::function<void(TSolidScene&)>& aAddBody, float aTop) {
    TSolidScene scene;
    AddPlate(scene, {0, 0, 0}, 34);
    aAddBody(scene);
    const float top = aTop + 26;
    for (const QVector3D& point :
         {QVector3D(0, 0, top), QVector3D(0, 0, -22), QVector3D(46, -46, 0), QVector3D(-46, -46, 0)})
        scene.Include(point);
    return scene.Draw({200, 150}, [&](QPainter& aPainter) {
        Ink::SetPen(aPainter, Ink::Line, 1.2);
        QPen axis = aPainter.pen();
        axis.setDashPattern({10, 4, 2, 4});
        aPainter.setPen(axis);
        aPainter.drawLine(scene.Project({0, 0, aTop}), scene.Project({0, 0, top}));
        DrawTurn(aPainter, scene, {0, 0, 2}, 48);
    });
}

QImage DrawApplication(bool aRotary, QSize aSize, int aFine = 1) {
    TSolidScene scene;
    const QVector3D middle = AddAxis(scene, {aRotary ? QStringLiteral("9171") : QStringLiteral("1111"), 70});
    scene.Include(middle + QVector3D(0, 0, 26));
    return scene.Draw(
        aSize,
        [&](QPainter& aPainter) {
            if (aRotary)
                DrawTurn(aPainter, scene, middle - QVector3D(0, 0, 12), 41);
            else
                DrawArrow(aPainter, scene.Project(middle + QVector3D(-48, 0, 20)),
                          scene.Project(middle + QVector3D(48, 0, 20)), Ink::Arrow, true);
        },
        aFine);
}

QImage DrawDirectDrive() {
    TSolidScene scene;
    scene.Box({-30, -30, 0}, {30, 30, 66}, Motor);
    scene.Box({-34, -34, 66}, {34, 34, 74}, Ink::Body);
    AddPlate(scene, {0, 0, 74}, 28);
    scene.Include({0, 0, 100});
    return scene.Draw({240, 180}, [&](QPainter& aPainter) { DrawTurn(aPainter, scene, {0, 0, 76}, 40); });
}

void DrawStar(QPainter& aPainter, QPointF aCentre, double aRadius) {
    QPolygonF star;
    for (int i = 0; i < 10; ++i) {
        const double angle = M_PI * (i / 5.0 - 0.5), r = i % 2 ? aRadius * 0.42 : aRadius;
        star.append(aCentre + QPointF(r * std::cos(angle), r * std::sin(angle)));
    }
    aPainter.drawPolygon(star);
}

// Rolling bearing as the dial of a clock.
void DrawServiceLife(QPainter& aPainter) {
    const QPointF centre(60, 60);
    aPainter.setPen(QPen(Ink::Line, 2));
    for (const auto& [r, colour] :
         {std::pair(54, Ink::Body), std::pair(46, Ink::Hole), std::pair(32, Ink::Body), std::pair(24, Ink::Hole)}) {
        aPainter.setBrush(colour);
        aPainter.drawEllipse(centre, r, r);
    }
    aPainter.setBrush(Ink::Moved);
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
        aPainter.drawArc(QRectF(18, 18, 60, 60), (start + 20) * 16, 125 * 16);
        const double angle = (start + 20) * M_PI / 180;
        const QPointF end = QPointF(48, 48) + 30 * QPointF(std::cos(angle), -std::sin(angle));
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
    aPainter.drawPoint(QPointF(32, 49));
}

}  // namespace

QImage DrawSign(const QString& aName) {
    static const QColor red(196, 40, 34), blue(0, 110, 176);
    static const QHash<QString, std::function<QImage()>> signs{
        {"logo",
         [] {
             return DrawFlat({640, 112}, [](QPainter& aPainter) {
                 DrawWord(aPainter, "VANTO", {26, 14}, 84, 3, 11, Ink::Moved);
             });
         }},
        {"update",
         [] {
             return DrawFlat({96, 96}, DrawUpdate);
         }},
        {"warning",
         [] {
             return DrawFlat({64, 64}, DrawWarning);
         }},
        {"stars",
         [] {
             return DrawFlat({108, 36}, [](QPainter& aPainter) {
                 aPainter.setPen(Qt::NoPen);
                 aPainter.setBrush(Ink::Moved);
                 for (const int x : {18, 54, 90}) DrawStar(aPainter, {double(x), 19}, 16);
             });
         }},
        {"service-life",
         [] {
             return DrawFlat({120, 120}, DrawServiceLife);
         }},
        {"linear",
         [] {
             return DrawApplication(false, {240, 180}, 2);
         }},
        {"rotary",
         [] {
             return DrawApplication(true, {240, 180}, 2);
         }},
        {"start-linear",
         [] {
             return DrawApplication(false, {160, 120});
         }},
        {"start-rotary",
         [] {
             return DrawApplication(true, {160, 120});
         }},
        {"direct-drive", DrawDirectDrive},
        {"pdf", [] { return DrawSheet("PDF", red, false); }},
        {"pdf-selected", [] { return DrawSheet("PDF", red, true); }},
        {"cad", [] { return DrawSheet("CAD", blue, false); }},
        {"cad-selected", [] { return DrawSheet("CAD", blue, true); }},
        {"body-any", [] { return DrawTurning([](TSolidScene& aScene) { (void)aScene; }, 14); }},
        {"body-rotor",
         [] {
             return DrawTurning([](TSolidScene& aScene) { aScene.Cylinder({0, 0, 14}, 2, 20, 44, Ink::Body); }, 34);
         }},
        {"body-cuboid",
         [] {
             return DrawTurning([](TSolidScene& aScene) { aScene.Box({-46, -22, 14}, {46, 22, 44}, Ink::Body); }, 44);
         }},
        {"body-shaft-in-line",
         [] {
             return DrawTurning([](TSolidScene& aScene) { aScene.Cylinder({0, 0, 14}, 2, 74, 14, Ink::Body); }, 88);
         }},
        {"body-shaft-across",
         [] {
             return DrawTurning([](TSolidScene& aScene) { aScene.Cylinder({-58, 0, 28}, 0, 116, 14, Ink::Body); }, 42);
         }},
    };
    const auto sign = signs.constFind(aName);
    return sign == signs.constEnd() ? QImage() : (*sign)();
}
