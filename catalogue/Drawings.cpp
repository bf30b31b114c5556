/*
 * Draws the pictures of axes, motors, controllers, load cases and motions, and the flat signs for
 * drives. Apart from the signs, a picture is a scene of boxes and cylinders, with x along the
 * product, y across it and z upwards; small painters add details to single faces, and the scene
 * then renders it all. The characters of DrvTyp choose construction, drive, guide and design, in
 * this order. The functions that add an axis return the point where it carries its load, from
 * which load cases and motions place their arrows. Arrows are painted on top, with points
 * projected from the scene.
 */
#include "catalogue/Drawings.h"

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
    // Saved so that the clip and the pens and brushes of aInside end with it: the outline below
    // needs the fine pen again.
    aPainter.save();
    // Intersecting keeps a clip that the painter already has.
    aPainter.setClipPath(window, Qt::IntersectClip);
    aInside(aPainter);
    aPainter.restore();
    // Without this the second outline would fill the window and hide the inside.
    aPainter.setBrush(Qt::NoBrush);
    aPainter.drawPath(window);
}

void DrawBelt(QPainter& aPainter, const QRectF& aWindow) {
    const double pitch = 7;
    for (const bool upper : {true, false}) {
        // On a face y grows upwards, so bottom() is the upper edge. In a window from 0 to 30 the
        // two strands lie at 24 and 6, with teeth from 24 to 21 and from 6 to 9.
        const double y = upper ? aWindow.bottom() - aWindow.height() * 0.2 : aWindow.top() + aWindow.height() * 0.2;
        const double tooth = upper ? -3 : 3;  // inwards
        aPainter.setPen(Qt::NoPen);
        aPainter.setBrush(Ink::Line);
        aPainter.drawRect(QRectF(aWindow.left(), y - 1, aWindow.width(), 2));
        // A tooth fills half of the pitch. The upper ones have a negative height, which
        // normalized() turns into a proper rectangle.
        for (double x = aWindow.left() + 2; x < aWindow.right(); x += pitch)
            aPainter.drawRect(QRectF(x, y, pitch * 0.5, tooth).normalized());
    }
}

void DrawScrew(QPainter& aPainter, const QRectF& aWindow, double aPitch) {
    const double r = aWindow.height() * 0.3, y = aWindow.center().y();
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    aPainter.setBrush(Ink::Dark);
    // Reaches 5 past the window on both sides, so that the clip of DrawCut cuts it and no end of
    // the screw shows.
    aPainter.drawRect(QRectF(aWindow.left() - 5, y - r, aWindow.width() + 10, 2 * r));
    // Begins a pitch before the window and ends behind it, so that the slanted lines fill it up to
    // both edges.
    for (double x = aWindow.left() - aPitch; x < aWindow.right() + aPitch; x += aPitch)
        aPainter.drawLine(QPointF(x, y - r), QPointF(x + aPitch * 0.7, y + r));
}

void DrawMagnets(QPainter& aPainter, const QRectF& aWindow) {
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    const double width = 9, height = aWindow.height() * 0.6;
    // Blocks in alternating colours. The last one may stick out and is cut by the clip: a width of
    // 62 takes 7 blocks, which would reach 63.
    for (int i = 0; i * width < aWindow.width(); ++i) {
        aPainter.setBrush(i % 2 ? Ink::Body : Ink::Line);
        aPainter.drawRect(QRectF(aWindow.left() + i * width, aWindow.center().y() - height / 2, width, height));
    }
}

// "1" is a belt and "5" shows magnets; all others are drawn as a screw, with a finer thread for
// "3".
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
        // The small wheel has 0.55 of the big radius. With 16 and 9 teeth, a ratio of 0.56, the
        // teeth of both wheels look equally wide.
        const double y = aWindow.center().y(), big = aWindow.height() * 0.38, small = big * 0.55;
        const double x1 = aWindow.left() + big + 5;
        aInside.setBrush(Ink::Dark);
        if (aDrive == '1') {
            const double x2 = aWindow.right() - small - 6;
            Ink::SetPen(aInside, Ink::Line, 2);
            // The strands end above and below the two centres and are drawn first, so that the
            // pulleys cover their ends.
            for (const int side : {-1, 1}) aInside.drawLine(QPointF(x1, y + side * big), QPointF(x2, y + side * small));
            for (const auto& [x, r] : {std::pair(x1, big), std::pair(x2, small)})
                aInside.drawEllipse(QPointF(x, y), r, r);
        } else {
            // The centres are 1 further apart than the two radii together. As teeth reach out by 1
            // and gaps go in by 2, the wheels mesh without touching the ground of a gap.
            for (const auto& [x, r, teeth] : {std::tuple(x1, big, 16), std::tuple(x1 + big + small + 1, small, 9)}) {
                QPainterPath wheel;
                for (int i = 0; i < 4 * teeth; ++i) {
                    // Four points make a tooth, two outside and two inside. The shift by half a
                    // step centres the first tooth on the angle 0, the side that faces the other
                    // wheel for the big one.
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
    // "3" gives a bar, "2" two rollers and "0" nothing. Other guides get a row of balls, larger
    // for "4".
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    aPainter.setBrush(Ink::Hole);
    if (aGuide == '3') {
        aPainter.drawRect(QRectF(5, aBottom, aLength - 10, 3.5));
    } else if (aGuide == '2') {
        for (const double x : {0.22, 0.78}) aPainter.drawEllipse(QPointF(aLength * x, aBottom + 4.5), 4.5, 4.5);
    } else if (aGuide != '0') {
        const double r = aGuide == '4' ? 3.2 : 2.2;
        // As many balls as fit with 3 left free at each end, placed around the middle. A length of
        // 52 with radius 2.2 gives int(46 / 5.94) = 7 balls, with centres from 8.2 to 43.8. A part
        // that is too short gets none.
        const int count = int((aLength - 6) / (2.7 * r));
        for (int i = 0; i < count; ++i)
            aPainter.drawEllipse(QPointF(aLength / 2 + (i - (count - 1) / 2.0) * 2.7 * r, aBottom + r), r, r);
    }
}

// One hole in each corner, 7 from the edges, so the face should be longer and wider than 14.
void DrawHoles(QPainter& aPainter, double aLength, double aWidth) {
    Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
    aPainter.setBrush(Ink::Hole);
    for (const double x : {7.0, aLength - 7})
        for (const double y : {7.0, aWidth - 7}) aPainter.drawEllipse(QPointF(x, y), 2.2, 2.2);
}

// --- the constructions; each gives the middle of the face that carries the load ---

float Scale(const TAxisLook& aLook) { return 30 + aLook.Size * 0.22f; }
// Width and height start from the same scale, which grows slower than the size: 70 gives 45.4 and
// 200 gives 74. Large and small axes thus fit the same fixed details.
float Width(const TAxisLook& aLook) { return Scale(aLook) * float(aLook.Wide); }
float Height(const TAxisLook& aLook) { return Scale(aLook) * float(aLook.High); }
float Length(const TAxisLook& aLook) { return 190 * float(aLook.Long); }

// Stands in front of x = 0, where the axis begins, and is a little smaller than its cross-section
// all round.
void AddOwnMotor(TSolidScene& aScene, float aWidth, float aHeight) {
    aScene.Box({-34, aWidth * 0.08f, aHeight * 0.08f}, {0, aWidth * 0.92f, aHeight * 0.92f}, Motor);
}

TFaces Profile(QChar aDrive, float aLength, float aHeight, double aWindow) {
    // The painter outlives this call and therefore holds copies of the values, not references.
    return {.Front = [=](QPainter& aPainter) {
        Ink::SetPen(aPainter, Ink::Dark, Ink::Fine);
        for (const double z : {0.1, 0.9}) aPainter.drawLine(QPointF(1, aHeight * z), QPointF(aLength - 1, aHeight * z));
        DrawDrive(aPainter, aDrive, QRectF(12, aHeight * 0.2, aWindow, aHeight * 0.6));
    }};
}

QVector3D AddGantry(TSolidScene& aScene, const TAxisLook& aLook, bool aSupported) {
    // The profile lies between two end caps of 18 each. Design "4" is both long and covered.
    const float w = Width(aLook), h = Height(aLook) * 0.86f, cap = 18, length = Length(aLook);
    const QChar drive = aLook.DrvTyp[1], guide = aLook.DrvTyp[2], design = aLook.DrvTyp[3];
    const bool isLong = design == '2' || design == '4', covered = design == '3' || design == '4' || design == '7';
    // The slide is centred at 57 % of the length, a little off the middle. With a length of 190
    // and a slide of 52 it begins at 82.3 and ends at 134.3.
    const float slide = (isLong ? 78 : 52) * float(aLook.Slide), from = length * 0.57f - slide / 2;
    // The painter of a face counts from the corner of its own box, so it gets the length without
    // the caps.
    aScene.Box({cap, 0, 0}, {length - cap, w, h}, Ink::Body, Profile(drive, length - 2 * cap, h, 62));
    for (const float x : {0.f, length - cap})
        aScene.Box({x, -1, -1}, {x + cap, w + 1, h + 4}, Ink::Dark, {.Front = [=](QPainter& aPainter) {
                       if (drive != '1') return;
                       Ink::SetPen(aPainter, Ink::Line, Ink::Fine);  // shaft of the pulley
                       aPainter.setBrush(Ink::Hole);
                       // The cap begins 1 below the profile, so h / 2 + 1 in its coordinates is
                       // the middle of the profile.
                       aPainter.drawEllipse(QPointF(cap / 2, h / 2 + 1), 5, 5);
                   }});
    if (aLook.HasMotor) AddOwnMotor(aScene, w, h);
    // The height on which the slide rests. It stays at the profile if no rail is added, as with
    // guide "0" without a cover.
    float top = h;
    // Rails are given as fractions of the width. With two rails both calls set the same top.
    const auto rail = [&](float aFrom, float aTo, float aHeight) {
        aScene.Box({cap, w * aFrom, h}, {length - cap, w * aTo, h + aHeight}, Ink::Dark);
        top = h + aHeight;
    };
    // A cover hides the guide, so it is tested first and the guide then no longer matters here.
    if (covered) {
        rail(0.1f, 0.9f, 2);
    } else if (guide == '4') {
        rail(0.06f, 0.32f, 4);
        rail(0.68f, 0.94f, 4);
    } else if (guide != '0') {
        rail(0.33f, 0.67f, 4);
    }
    // An axis without a guide, ending in "00", has a lower slide.
    const float height = aLook.DrvTyp.endsWith(u"00") ? 9 : 15;
    // The slide is 2 wider than the profile on both sides, hence w + 4 for the holes on top.
    aScene.Box({from, -2, top}, {from + slide, w + 2, top + height}, Ink::Moved,
               {.Front = [=](QPainter& aPainter) { DrawBearings(aPainter, guide, slide); },
                .Top = [=](QPainter& aPainter) { DrawHoles(aPainter, slide, w + 4); }});
    // The supports stand 2 clear of the caps and reach 30 below the profile.
    if (aSupported)
        for (const float x : {-14.f, length + 2}) aScene.Box({x, -4, -30}, {x + 12, w + 4, h}, Ink::Dark);
    // The middle of the upper face of the slide.
    return {from + slide / 2, w / 2, top + height};
}

// Here the housing stands still and the long beam moves through it. The beam is made of two boxes
// that end at the housing, so that no box runs through another.
QVector3D AddCantilever(TSolidScene& aScene, const TAxisLook& aLook) {
    const float w = Width(aLook) * 0.8f, h = Height(aLook) * 0.72f, length = Length(aLook);
    const float from = 40, to = from + 60 * float(aLook.Slide);
    const QChar drive = aLook.DrvTyp[1], guide = aLook.DrvTyp[2];
    const auto slot = [=](QPainter& aPainter) {
        Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
        // The lines begin 1 behind the housing. The front box is length - 8 - to long, so they
        // stop 5 before its end.
        for (const double z : {0.3, 0.7}) aPainter.drawLine(QPointF(1, h * z), QPointF(length - to - 13, h * z));
    };
    aScene.Box({0, 0, 0}, {from, w, h}, Ink::Moved);
    aScene.Box({to, 0, 0}, {length - 8, w, h}, Ink::Moved, {.Front = slot});
    aScene.Box({length - 8, -3, -3}, {length, w + 3, h + 3}, Ink::Moved);
    aScene.Box({from, -7, -6}, {to, w + 7, h + 20}, Ink::Body, {.Front = [=](QPainter& aPainter) {
                   // The housing begins 6 below the beam. The bearings at 7 therefore sit just
                   // above the lower edge of the beam, and the window for the drive lies higher
                   // up.
                   DrawDrive(aPainter, drive, QRectF(7, h * 0.62, to - from - 14, h * 0.55 + 8));
                   DrawBearings(aPainter, guide, to - from, 7);
               }});
    // The load hangs on the front end of the beam, at the middle of its face.
    return {length, w / 2, h / 2};
}

// The slide is shown moved out by 30 past the body. Unlike in AddGantry, Slide is a share of the
// length here: 0.5 of 130 gives a slide of 65, from 95 to 160.
QVector3D AddMiniSlide(TSolidScene& aScene, const TAxisLook& aLook) {
    const float w = Width(aLook) * 1.15f, h = Height(aLook) * 0.69f, length = 130 * float(aLook.Long);
    const QChar drive = aLook.DrvTyp[1], guide = aLook.DrvTyp[2];
    const float slide = length * float(aLook.Slide), end = length + 30, from = end - slide;
    aScene.Box({0, 0, 0}, {length, w, h}, Ink::Body, Profile(drive, length, h, length * 0.6));
    aScene.Box({from, 3, h}, {end, w - 3, h + 13}, Ink::Moved,
               {.Front = [=](QPainter& aPainter) { DrawBearings(aPainter, guide, slide - 28); },
                .Top = [=](QPainter& aPainter) { DrawHoles(aPainter, slide, w - 6); }});
    // The front plate hangs down before the body, to 4 above its lower edge.
    aScene.Box({end, 1, 4}, {end + 8, w - 1, h + 13}, Ink::Moved);
    return {end - slide / 2, w / 2, h + 13};
}

QVector3D AddCylinder(TSolidScene& aScene, const TAxisLook& aLook) {
    // The cross-section is square and takes its side from the width, so High has no effect on a
    // cylinder.
    const float w = Width(aLook), body = 122 * float(aLook.Long), rod = w * 0.2f, middle = w / 2;
    const bool guided = aLook.DrvTyp[2] != '0';
    aScene.Box({0, 0, 0}, {body, w, w}, Ink::Body, Profile(aLook.DrvTyp[1], body, w, 70));
    aScene.Box({body, -1, -1}, {body + 16, w + 1, w + 1}, Ink::Dark);
    if (aLook.HasMotor) AddOwnMotor(aScene, w, w);
    // A cylinder takes its starting point, its direction (0 for x, 2 for z), its length and its
    // radius. The rod goes from body + 16 to body + 56.
    aScene.Cylinder({body + 16, middle, middle}, 0, 40, rod, Ink::Moved);
    if (!guided) {
        aScene.Cylinder({body + 56, middle, middle}, 0, 14, rod * 0.6f, Ink::Dark);  // thread
        // The tip of the thread, 14 in front of the rod.
        return {body + 70, middle, middle};
    }
    // a unit with two rods above the cylinder holds the front plate
    const float low = w + 1, high = low + 22;
    // The block begins at 62 and ends with the cap at body + 16, which makes it body - 46 long,
    // the length given to the bearings.
    aScene.Box({62, 0, low}, {body + 16, w, high}, Ink::Body,
               {.Front = [=](QPainter& aPainter) { DrawBearings(aPainter, aLook.DrvTyp[2], body - 46, 8); }});
    // As long as the piston rod, so that all three end at the front plate. They lie at 11, half
    // the height of 22 of their block.
    for (const float y : {0.2f, 0.8f}) aScene.Cylinder({body + 16, w * y, low + 11}, 0, 40, 5, Ink::Body);
    aScene.Box({body + 56, -2, 2}, {body + 66, w + 2, high}, Ink::Moved);
    // The front of the plate, about halfway up. It spans the cylinder and the unit above it.
    return {body + 66, middle, high / 2};
}

// A turning plate with its bolt circle, standing on aCentre.
void AddPlate(TSolidScene& aScene, QVector3D aCentre, float aRadius) {
    // The height follows from the radius: 32 gives 12.8, which is why AddRotaryModule returns a
    // point 13 above its housing.
    const float height = aRadius * 0.4f;
    aScene.Cylinder(aCentre, 2, height, aRadius, Ink::Moved);
    // Holes are thin discs in the colour of a hole, laid on the plate, since the scene is built
    // from solids only.
    aScene.Cylinder(aCentre + QVector3D(0, 0, height), 2, 0.5f, aRadius * 0.3f, Ink::Hole);
    for (int i = 0; i < 6; ++i) {
        // Six bolts, 60 degrees apart. The turn by 0.3 keeps them off the directions of x and y.
        const float angle = float(i * M_PI / 3 + 0.3), r = aRadius * 0.68f;
        aScene.Cylinder(aCentre + QVector3D(r * std::cos(angle), r * std::sin(angle), height), 2, 0.5f, aRadius * 0.08f,
                        Ink::Hole);
    }
}

QVector3D AddRotaryModule(TSolidScene& aScene, const TAxisLook& aLook) {
    // The dimensions are fixed: of the look only the drive and the motor count, not the size.
    const float width = 92, length = 130, h = 46;
    const QChar drive = aLook.DrvTyp[1];
    aScene.Box({0, 0, 0}, {length, width, h}, Ink::Body, {.Front = [=](QPainter& aPainter) {
                   DrawRotaryDrive(aPainter, drive, QRectF(12, 6, length - 24, h - 12));
               }});
    if (aLook.HasMotor) aScene.Box({length, 14, 2}, {length + 44, width - 14, h - 2}, Motor);
    // The plate sits off the middle, at 50 of 130, and leaves the other end to the motor.
    AddPlate(aScene, {50, width / 2, h}, 32);
    return {50, width / 2, h + 13};
}

QVector3D AddAxis(TSolidScene& aScene, const TAxisLook& aLook, bool aSupported = false) {
    // Characters that are no digit give -1 and, like the digits without a case, end at the rotary
    // module. Only the gantry uses aSupported. It also reads the fourth character of DrvTyp, so
    // codes with "1" in front must have at least four.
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
    // Both points must differ after projection, as the direction is divided by its length.
    const QPointF line = aTo - aFrom;
    // The head is 11 pixels of the finished scale long. Its middle lies on aTo, so the tip stands
    // half a head beyond the point given.
    const QPointF along = line / std::hypot(line.x(), line.y()) * 11 * Pixel(aPainter);
    const QPointF across(-along.y() * 0.45, along.x() * 0.45);
    aPainter.setBrush(aColor);
    aPainter.setPen(Qt::NoPen);
    aPainter.drawPolygon(QPolygonF{aTo + along * 0.5, aTo - along * 0.5 + across, aTo - along * 0.5 - across});
}

void DrawArrow(QPainter& aPainter, QPointF aFrom, QPointF aTo, const QColor& aColor, bool aBothEnds = false) {
    // The line is drawn before the heads, because DrawHead switches the pen off.
    Ink::SetPen(aPainter, aColor, 2.4);
    aPainter.drawLine(aFrom, aTo);
    DrawHead(aPainter, aFrom, aTo, aColor);
    if (aBothEnds) DrawHead(aPainter, aTo, aFrom, aColor);
}

// Around an upright axis, in front of it.
void DrawTurn(QPainter& aPainter, const TSolidScene& aScene, QVector3D aCentre, float aRadius) {
    QPolygonF arc;
    // 41 points in steps of 4 degrees, from -150 to 10. They lie at one height and mostly at
    // negative y, the side in front.
    for (int i = 0; i <= 40; ++i) {
        const float angle = float((-150 + 4 * i) * M_PI / 180);
        arc.append(aScene.Project(aCentre + QVector3D(aRadius * std::cos(angle), aRadius * std::sin(angle), 0)));
    }
    Ink::SetPen(aPainter, Ink::Arrow, 2.4);
    aPainter.setBrush(Qt::NoBrush);
    aPainter.drawPolyline(arc);
    // The direction comes from the last 8 degrees of the arc, so the head follows the curve.
    DrawHead(aPainter, arc[38], arc[40], Ink::Arrow);
}

}  // namespace

QImage DrawAxis(const TAxisLook& aLook, QSize aSize, int aFine) {
    TSolidScene scene;
    // The turn is set before the solids are added, as in DrawLoadCase. The empty second argument
    // of Draw means that nothing is painted on top.
    scene.Turn(0, aLook.Rise);
    AddAxis(scene, aLook);
    return scene.Draw(aSize, {}, aFine);
}

QImage DrawMotor(const TMotorLook& aLook, QSize aSize, int aFine) {
    TSolidScene scene;
    // The width is fixed, and Length is a factor of it: 2 gives a body of 120.
    const float w = 60, length = float(w * aLook.Length), flange = 8;
    const TDraw fins = [=](QPainter& aPainter) {
        if (aLook.Type != 1) return;
        Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
        // The middle box is length - 18 long, so the last line stays at least 2 away from its end.
        for (double x = 4; x < length - 20; x += 4) aPainter.drawLine(QPointF(x, 0), QPointF(x, w));
    };
    if (aLook.HasEncoder) scene.Box({-18, 7, 7}, {0, w - 7, w - 7}, Ink::Dark);
    // Type 1 is a finned body between two end plates; other types have one smooth box.
    if (aLook.Type == 1) {
        scene.Box({0, 0, 0}, {9, w, w}, Ink::Body);
        scene.Box({9, 1, 1}, {length - 9, w - 1, w - 1}, Ink::Dark, {.Front = fins, .Top = fins});
        scene.Box({length - 9, 0, 0}, {length, w, w}, Ink::Body);
    } else {
        scene.Box({0, 2, 2}, {length, w - 2, w - 2}, Motor);
    }
    // On this face the painter's coordinates are y and z. The holes lie 7 from the edges of the
    // flange.
    scene.Box({length, 0, 0}, {length + flange, w, w}, Ink::Body, {.End = [=](QPainter& aPainter) {
                  Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
                  aPainter.setBrush(Ink::Hole);
                  for (const double y : {7.0, w - 7.0})
                      for (const double z : {7.0, w - 7.0}) aPainter.drawEllipse(QPointF(y, z), 2.6, 2.6);
              }});
    // Collar and shaft both start from the face of the flange, and the shaft begins 4 further on,
    // at the front of the collar.
    const QVector3D front(length + flange, w / 2, w / 2);
    scene.Cylinder(front, 0, 4, 19, Ink::Body);
    scene.Cylinder(front + QVector3D(4, 0, 0), 0, 26, 7, Ink::Moved);
    // The smooth body ends at w - 2, so what stands on it begins there. The connectors of type 5
    // are upright cylinders on top of the electronics, 17 apart.
    if (aLook.Type == 5) {  // electronics on its back
        scene.Box({0, 8, w - 2}, {length - 6, w - 8, w + 20}, Ink::Body);
        for (int i = 0; i < aLook.Plugs; ++i) scene.Cylinder({12 + i * 17.f, w / 2, w + 20}, 2, 9, 6, Ink::Dark);
    } else if (aLook.Type == 1) {
        for (int i = 0; i < aLook.Plugs; ++i) scene.Box({3 + i * 17.f, 20, w}, {15 + i * 17.f, 40, w + 9}, Ink::Dark);
    } else {
        for (int i = 0; i < aLook.Plugs; ++i) {
            // A box with a round connector in its middle: the first box goes from 4 to 20 and its
            // cylinder stands at 12. The next pair follows 22 further on.
            scene.Box({4 + i * 22.f, 20, w - 2}, {20 + i * 22.f, 40, w + 8}, Motor);
            scene.Cylinder({12 + i * 22.f, 30, w + 8}, 2, 12, 7, Ink::Dark);
        }
    }
    return scene.Draw(aSize, {}, aFine);
}

QImage DrawController(const TControllerLook& aLook, QSize aSize, int aFine) {
    TSolidScene scene;
    const float w = float(aLook.Width), h = float(aLook.Height), depth = 70;
    scene.Box({0, 0, 0}, {w, depth, h}, Ink::Body,
              {.Front =
                   [=](QPainter& aPainter) {
                       Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
                       // The front is laid out from the top down, and top is the height that is
                       // still free. With a height of 120 it goes from 114 to 104 below the strip,
                       // and to 70 if there is a display.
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
                       // The connectors share what is left. With 70 free and three of them the
                       // pitch is 22, so they begin at 5, 27 and 49 and are 14.5 high. Without
                       // connectors the loop doesn't run and the pitch is not used.
                       const double pitch = (top - 4) / aLook.Plugs;
                       for (int i = 0; i < aLook.Plugs; ++i) {
                           const QRectF plug(w * 0.2, 5 + i * pitch, w * 0.6, pitch * 0.66);
                           aPainter.setBrush(Ink::Dark);
                           aPainter.drawRect(plug);
                           aPainter.setBrush(Ink::Line);
                           // One pin for every 7 of the width, but at least two. The half step in
                           // the loop centres the row in the connector.
                           const int pins = std::max(2, int(plug.width() / 7));
                           for (int k = 0; k < pins; ++k)
                               aPainter.drawEllipse(
                                   QPointF(plug.left() + plug.width() * (k + 0.5) / pins, plug.center().y()), 1.2, 1.2);
                       }
                   },
               .Top =
                   [=](QPainter& aPainter) {
                       Ink::SetPen(aPainter, Ink::Line, Ink::Fine);
                       // Slots on the upper face, which leave the front 14 and the last 8 of the
                       // depth free.
                       for (double y = 14; y < depth - 8; y += 6)
                           aPainter.drawLine(QPointF(w * 0.2, y), QPointF(w * 0.8, y));
                   }});
    return scene.Draw(aSize, {}, aFine);
}

QImage DrawLoadCase(const TLoadLook& aLook, QSize aSize, int aFine) {
    TSolidScene scene;
    // Must come before the projections below, which decide on the side of the load by what the
    // turned scene shows.
    scene.Turn(aLook.Roll, aLook.Rise);
    const QVector3D slide = AddAxis(scene, aLook.Axis, aLook.Supported);
    // to the side on which the three arms don't cover each other
    const auto distance = [&](QVector3D aArms) {
        const QPointF line = scene.Project(aArms) - scene.Project({});
        return std::hypot(line.x(), line.y());
    };
    // The two candidates differ only in the side of y. The one that looks longer is taken, since
    // its arms are spread wider.
    const QVector3D left(46, 38, 44), right(46, -38, 44),
        mass = slide + (distance(left) > distance(right) ? left : right);
    // Down follows the turn of the scene, so the weight points to the ground even when the axis is
    // mounted on its side or upright.
    const QVector3D fall = mass + scene.Down() * 56;
    // What is painted on top is no solid, so the scene has to be told of the points that need
    // room: the disc and the tip of the arrow.
    for (const QVector3D& point : {mass - scene.Down() * 12, mass + QVector3D(10, 0, 0), fall + scene.Down() * 8})
        scene.Include(point);
    return scene.Draw(
        aSize,
        [&](QPainter& aPainter) {
            const double pixel = Pixel(aPainter);
            const QVector3D arms = mass - slide, down = scene.Down();
            std::array<int, 3> order{0, 1, 2};  // the upright one first: gravity would cover it at the end
            // Sorts by how far an axis points up or down, the largest first. With down along z the
            // order begins with 2; the order of the two level axes doesn't matter.
            std::ranges::sort(order, std::greater(), [&](int aAxis) { return std::abs(down[aAxis]); });
            // Four points, each one arm further than the one before. They begin at the slide and
            // end at the centre of mass, because the arms are the difference of the two.
            std::vector<QVector3D> corners{slide};
            for (const int axis : order) {
                corners.push_back(corners.back());
                corners.back()[axis] += arms[axis];
            }
            // Drawn before the arms, so that these lie on top of it.
            DrawArrow(aPainter, scene.Project(mass), scene.Project(fall), Ink::Arrow);
            Ink::SetPen(aPainter, Ink::Line, 1.8);
            for (int i = 0; i < 3; ++i) aPainter.drawLine(scene.Project(corners[i]), scene.Project(corners[i + 1]));
            aPainter.setBrush(Ink::Hole);
            // Only the first three corners get a small ring; the fourth is the centre of mass. The
            // radius in pixels keeps its size whatever the scale of the scene.
            for (int i = 0; i < 3; ++i) aPainter.drawEllipse(scene.Project(corners[i]), 2.6 * pixel, 2.6 * pixel);
            // centre of mass: a disc in quarters
            const double r = 8 * pixel;
            const QRectF disc(scene.Project(mass) - QPointF(r, r), QSizeF(2 * r, 2 * r));
            aPainter.drawEllipse(disc);
            aPainter.setBrush(Ink::Line);
            // Qt counts angles in sixteenths of a degree. The quarters from 0 and from 180 lie
            // opposite each other.
            for (const int start : {0, 180}) aPainter.drawPie(disc, start * 16, 90 * 16);
        },
        aFine);
}

// A body on a plate that turns about an upright axis.
static QImage DrawBody(const QString& aName, QSize aSize, int aFine) {
    TSolidScene scene;
    AddPlate(scene, {0, 0, 0}, 34);
    // Just above the plate, whose radius of 34 makes it 13.6 high.
    const float plate = 14;
    // Stays 0 for a name that is not known, which gives the plate alone with its axis.
    float height = 0;
    if (aName == u"rotor") {
        height = 20;
        scene.Cylinder({0, 0, plate}, 2, height, 44, Ink::Body);
    } else if (aName == u"cuboid") {
        height = 30;
        scene.Box({-46, -22, plate}, {46, 22, plate + height}, Ink::Body);
    } else if (aName == u"shaft-in-line") {
        height = 74;
        scene.Cylinder({0, 0, plate}, 2, height, 14, Ink::Body);
    } else if (aName == u"shaft-across") {
        height = 28;
        // Lies along x from -58 to 58. Its centre is raised by its radius, so that it rests on the
        // plate.
        scene.Cylinder({-58, 0, plate + height / 2}, 0, 116, height / 2, Ink::Body);
    }
    const float top = plate + height;
    const QVector3D end(0, 0, top + 26);
    // Room for the axis line above and for the arrow with radius 48 around the plate, which are
    // painted on top and are no solids.
    for (const QVector3D& point : {end, QVector3D(0, 0, -22), QVector3D(46, -46, 0), QVector3D(-46, -46, 0)})
        scene.Include(point);
    const auto turn = [&](QPainter& aPainter) {
        Ink::SetPen(aPainter, Ink::Line, 1.2);
        QPen axis = aPainter.pen();
        // Qt measures the pattern in widths of the pen: a long dash, a gap, a short dash, a gap.
        axis.setDashPattern({10, 4, 2, 4});
        aPainter.setPen(axis);
        aPainter.drawLine(scene.Project({0, 0, top}), scene.Project(end));
        DrawTurn(aPainter, scene, {0, 0, 2}, 48);
    };
    return scene.Draw(aSize, turn, aFine);
}

QImage DrawMotion(const QString& aName, QSize aSize, int aFine) {
    TSolidScene scene;
    TDraw arrow;
    if (aName == u"linear") {
        // The arrow floats 20 above the slide and goes 48 to either side.
        const QVector3D above = AddAxis(scene, {QStringLiteral("1111"), 70}) + QVector3D(0, 0, 20), way(48, 0, 0);
        scene.Include(above + QVector3D(0, 0, 6));
        // Copies of the points, because they end with this block while the painter runs later in
        // Draw. The scene lives until then and is held by reference.
        arrow = [&scene, above, way](QPainter& aPainter) {
            DrawArrow(aPainter, scene.Project(above - way), scene.Project(above + way), Ink::Arrow, true);
        };
    } else if (aName == u"rotary") {
        // 12 below the top of the plate is just above the housing. The arc with radius 41 goes
        // around the plate of 32.
        const QVector3D plate = AddAxis(scene, {QStringLiteral("9171"), 70}) - QVector3D(0, 0, 12);
        arrow = [&scene, plate](QPainter& aPainter) { DrawTurn(aPainter, scene, plate, 41); };
    } else if (aName == u"direct") {
        // The motor stands upright here, with its flange on top and the plate on that at 74.
        scene.Box({-30, -30, 0}, {30, 30, 66}, Motor);
        scene.Box({-34, -34, 66}, {34, 34, 74}, Ink::Body);
        AddPlate(scene, {0, 0, 74}, 28);
        arrow = [&scene](QPainter& aPainter) { DrawTurn(aPainter, scene, {0, 0, 76}, 40); };
    } else {
        // All other names are bodies on a plate, for which DrawBody makes a scene of its own.
        return DrawBody(aName, aSize, aFine);
    }
    return scene.Draw(aSize, arrow, aFine);
}

QImage DrawDriveSign(QChar aDrive) {
    // Painted in units of 124 by 56 with four pixels to each, which gives an image of 496 by 224.
    // There is no scene here, so y grows downwards as usual in Qt.
    constexpr int width = 124, height = 56, fine = 4;
    QImage image(width * fine, height * fine, QImage::Format_ARGB32);
    // A new QImage has undefined contents, so it must be cleared before painting.
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.scale(fine, fine);
    const QPen line(Ink::Line, 2.4, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin);
    painter.setPen(line);
    if (aDrive == '1') {
        const QRectF belt(6, 18, 112, 34);
        painter.setBrush(Ink::Hole);
        painter.drawRoundedRect(belt, 17, 17);
        // Flat ends keep the teeth at their length of 4; the round ends of the other pen would add
        // to it.
        painter.setPen(QPen(Ink::Line, 3, Qt::SolidLine, Qt::FlatCap));
        for (double x = 26; x < 100; x += 8)  // teeth inwards
            for (const double y : {belt.top() + 3, belt.bottom() - 3})
                painter.drawLine(QPointF(x, y - 2), QPointF(x, y + 2));
        painter.setPen(line);
        painter.setBrush(Ink::Dark);
        // The centres of the round ends of the belt: it goes from 6 to 118 with a radius of 17,
        // which gives 23 and 101, and its middle is at 35.
        for (const double x : {23.0, 101.0}) painter.drawEllipse(QPointF(x, 35), 11, 11);
        painter.setBrush(Ink::Moved);
        // The slide ends at 17, just above the belt that begins at 18.
        painter.drawRect(QRectF(44, 4, 36, 13));
    } else {
        painter.setBrush(Ink::Body);
        painter.drawRect(QRectF(4, 18, 116, 20));
        // The last line starts at 112 and ends at 117, still inside the screw, which ends at 120.
        for (double x = 8; x < 116; x += 8) painter.drawLine(QPointF(x, 38), QPointF(x + 5, 18));
        painter.setBrush(Ink::Moved);
        painter.drawRect(QRectF(44, 6, 36, 44));
    }
    return image;
}
