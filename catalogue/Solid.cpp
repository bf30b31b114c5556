/*
 * Draws boxes and cylinders as a shaded picture in parallel projection, without a 3D library. Box
 * and Cylinder only record a part: its bounding box and a function that paints it later. Draw fits
 * the projected points into the image, sorts the parts by their bounding boxes and runs these
 * functions from back to front, so nearer parts cover farther ones. The functions read the turn
 * when they run and hold a pointer to the scene, which must therefore stay in place until it is
 * drawn.
 */
#include "catalogue/Solid.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using std::cos, std::sin;

static constexpr double degree = std::numbers::pi / 180;
static constexpr double Yaw = 32 * degree, Pitch = 26 * degree;  // the viewer stands in front, to the right and above

// Cosmetic, so the width ignores the scale of the scene and the skewed transform of a box face.
// The factor makes up for a finer image: with a ratio of 2, a width of 1.5 becomes 3 device
// pixels.
void Ink::SetPen(QPainter& aPainter, const QColor& aColor, double aPixels) {
    QPen pen(aColor, aPixels * aPainter.device()->devicePixelRatioF(), Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin);
    pen.setCosmetic(true);
    aPainter.setPen(pen);
}

static QVector3D Axis(int aAxis) { return {aAxis == 0 ? 1.f : 0.f, aAxis == 1 ? 1.f : 0.f, aAxis == 2 ? 1.f : 0.f}; }

// Stores where the scene's own x, y and z axes point in the world, and replaces an earlier turn. A
// rise of 90° takes x to (0, 0, 1) and z to (-1, 0, 0). The three stay perpendicular unit vectors;
// View and Down rely on that when they turn back by dot products.
void TSolidScene::Turn(double aRoll, double aRise) {
    const float r = float(aRoll * degree), e = float(aRise * degree);
    const QVector3D along(cos(e), 0, sin(e)), up(-sin(e), 0, cos(e)), back(0, 1, 0);
    fTurned = {along, back * cos(r) + up * sin(r), up * cos(r) - back * sin(r)};
}

// Picture y runs downwards, so higher and farther points get smaller values. Unturned, (0, 0, 1)
// lands at about (0, -0.90) and (1, 0, 0) at (0.85, 0.23).
QPointF TSolidScene::Project(QVector3D aPoint) const {
    const QVector3D world = fTurned[0] * aPoint.x() + fTurned[1] * aPoint.y() + fTurned[2] * aPoint.z();
    const double depth = world.y() * cos(Yaw) - world.x() * sin(Yaw);
    return {world.x() * cos(Yaw) + world.y() * sin(Yaw), -world.z() * cos(Pitch) - depth * sin(Pitch)};
}

// Unit vector towards the viewer, in the scene's own axes. A positive component means that the
// face at the upper end of that axis is visible; unturned these are the right end, the front
// (negative y) and the top.
QVector3D TSolidScene::View() const {
    const QVector3D world(float(sin(Yaw) * cos(Pitch)), float(-cos(Yaw) * cos(Pitch)), float(sin(Pitch)));
    return {QVector3D::dotProduct(world, fTurned[0]), QVector3D::dotProduct(world, fTurned[1]),
            QVector3D::dotProduct(world, fTurned[2])};
}

QVector3D TSolidScene::Down() const { return {-fTurned[0].z(), -fTurned[1].z(), -fTurned[2].z()}; }

// The visible one of the two faces across an axis: lightest from above, darkest at the right.
QColor TSolidScene::Shade(const QColor& aColor, int aAxis) const {
    const QVector3D normal = fTurned[aAxis] * (View()[aAxis] > 0 ? 1 : -1);
    // Height is tested first: with a rise of 45° an end face has x and z both near 0.71 and counts
    // as top.
    return normal.z() > 0.5 ? aColor.lighter(106) : normal.x() > 0.5 ? aColor.darker(118) : aColor;
}

// aFrom must not exceed aTo on any axis, since MayHide compares them as lower and upper bounds.
void TSolidScene::Add(QVector3D aFrom, QVector3D aTo, const TDraw& aPaint) {
    fParts.push_back({aFrom, aTo, aPaint});
    for (int corner = 0; corner < 8; ++corner)
        Include({corner & 1 ? aTo.x() : aFrom.x(), corner & 2 ? aTo.y() : aFrom.y(), corner & 4 ? aTo.z() : aFrom.z()});
}

void TSolidScene::Box(QVector3D aFrom, QVector3D aTo, const QColor& aColor, const TFaces& aFaces) {
    Add(aFrom, aTo, [=, this](QPainter& aPainter) {
        const QVector3D view = View(), size = aTo - aFrom;
        const TDraw draws[] = {aFaces.End, aFaces.Front, aFaces.Top};
        for (int side = 0; side < 3; ++side) {
            // The two axes that span the face: y and z for the end, x and z for the front, x and y
            // for the top.
            const int first = side == 0 ? 1 : 0, second = side == 2 ? 1 : 2;
            const QVector3D corner = aFrom + (view[side] > 0 ? Axis(side) * size[side] : QVector3D());
            const QPointF o = Project(corner), u = Project(corner + Axis(first)) - o,
                          v = Project(corner + Axis(second)) - o;
            aPainter.save();
            // Maps face coordinates, in scene units from the corner nearest aFrom, onto the
            // slanted face. On a box of 100 × 40 × 20 the front is a plain rectangle of 100 × 20,
            // and the face's own painter works in the same coordinates.
            aPainter.setTransform(QTransform(u.x(), u.y(), v.x(), v.y(), o.x(), o.y()), true);
            Ink::SetPen(aPainter, Ink::Line, Ink::Outline);
            aPainter.setBrush(Shade(aColor, side));
            aPainter.drawRect(QRectF(0, 0, size[first], size[second]));
            if (draws[side]) draws[side](aPainter);
            aPainter.restore();
        }
    });
}

// Walks the sorted points once in each direction, for one half of the outline each, and drops
// every point where the outline would not turn the right way, including duplicates and points on a
// straight edge.
static QPolygonF ConvexHull(QPolygonF aPoints) {
    std::ranges::sort(aPoints, [](QPointF a, QPointF b) { return a.x() != b.x() ? a.x() < b.x() : a.y() < b.y(); });
    QPolygonF hull;
    for (int side = 0; side < 2; ++side) {
        // Keeps the second pass from removing points of the first.
        const auto start = hull.size();
        for (const QPointF& point : std::as_const(aPoints)) {
            const auto turnsIn = [&] {
                const QPointF a = hull.last() - hull[hull.size() - 2], b = point - hull.last();
                return a.x() * b.y() - a.y() * b.x() <= 0;
            };
            while (hull.size() >= start + 2 && turnsIn()) hull.removeLast();
            hull.append(point);
        }
        // The last point of a pass is the first of the next.
        hull.removeLast();
        std::ranges::reverse(aPoints);
    }
    return hull;
}

// aFrom is the centre of one end. The outline of a cylinder is the hull of its two projected end
// circles; the visible end is then painted over it.
void TSolidScene::Cylinder(QVector3D aFrom, int aAxis, float aLength, float aRadius, const QColor& aColor) {
    const QVector3D round = (QVector3D(1, 1, 1) - Axis(aAxis)) * aRadius, end = aFrom + Axis(aAxis) * aLength;
    Add(aFrom - round, end + round, [=, this](QPainter& aPainter) {
        const auto circle = [&](QVector3D aCentre) {
            QPolygonF points;
            for (int i = 0; i < 72; ++i) {
                const float angle = float(i * 5 * degree);
                points.append(Project(aCentre + Axis((aAxis + 1) % 3) * aRadius * cos(angle) +
                                      Axis((aAxis + 2) % 3) * aRadius * sin(angle)));
            }
            return points;
        };
        const QPolygonF near = circle(View()[aAxis] > 0 ? end : aFrom), far = circle(View()[aAxis] > 0 ? aFrom : end);
        // light falls on the rounding from above
        const QPointF along = near.boundingRect().center() - far.boundingRect().center();
        // At right angles to the axis in the picture and one radius long, so the light runs from
        // edge to edge. The minimum avoids a division by zero when the viewer looks straight along
        // the axis.
        const QPointF across =
            QPointF(-along.y(), along.x()) / std::max(1e-6, std::hypot(along.x(), along.y())) * aRadius;
        // Upwards, or to the left for an upright cylinder, whose right side thus gets dark as in
        // Shade.
        const QPointF up = across.y() < 0 || (across.y() == 0 && across.x() < 0) ? across : -across;
        QLinearGradient light(near.boundingRect().center() + up, near.boundingRect().center() - up);
        light.setColorAt(0, aColor.darker(104));
        light.setColorAt(0.3, aColor.lighter(112));
        light.setColorAt(1, aColor.darker(122));
        Ink::SetPen(aPainter, Ink::Line, Ink::Outline);
        aPainter.setBrush(light);
        aPainter.drawPolygon(ConvexHull(near + far));
        aPainter.setBrush(Shade(aColor, aAxis));
        aPainter.drawPolygon(near);
    });
}

// Not when a plane between them has aOther on the viewer's side.
bool TSolidScene::MayHide(const TPart& aPart, const TPart& aOther) const {
    const QVector3D view = View();
    for (int axis = 0; axis < 3; ++axis) {
        // The tolerance lets touching parts count as separate: a box on top of another, 20 to 30
        // over 0 to 20, may hide the lower one but not the reverse.
        if (view[axis] > 0 && aOther.From[axis] >= aPart.To[axis] - 1e-3) return false;
        if (view[axis] < 0 && aOther.To[axis] <= aPart.From[axis] + 1e-3) return false;
    }
    return true;
}

std::vector<TSolidScene::TPart> TSolidScene::FromBackToFront() const {
    std::vector<TPart> waiting = fParts, sorted;
    while (!waiting.empty()) {
        // Takes the first part that hides none of those still waiting. Parts that may hide each
        // other, such as intersecting ones, don't block one another.
        auto next = std::ranges::find_if(waiting, [&](const TPart& aPart) {
            return std::ranges::none_of(
                waiting, [&](const TPart& aOther) { return MayHide(aPart, aOther) && !MayHide(aOther, aPart); });
        });
        // Parts can overlap in a ring; taking any one keeps the loop going.
        if (next == waiting.end()) next = waiting.begin();
        sorted.push_back(*next);
        waiting.erase(next);
    }
    return sorted;
}

QImage TSolidScene::Draw(QSize aSize, const TDraw& aLater, int aFine) const {
    QPolygonF points;
    for (const QVector3D& point : fPoints) points.append(Project(point));
    const QRectF bounds = points.boundingRect();
    const double margin = 8;
    // The tighter direction decides: bounds of 400 × 100 in an image of 216 × 116 give min(200 /
    // 400, 100 / 100) = 0.5.
    const double scale =
        std::min((aSize.width() - 2 * margin) / bounds.width(), (aSize.height() - 2 * margin) / bounds.height());
    QImage image(aSize * aFine, QImage::Format_RGB32);
    // Lets everything below count in units of aSize while the image has aFine times as many pixels
    // each way. The ratio is reset at the end, so the caller gets a plain image of that larger
    // size.
    image.setDevicePixelRatio(aFine);
    image.fill(Qt::white);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(aSize.width() / 2.0, aSize.height() / 2.0);
    painter.scale(scale, scale);
    painter.translate(-bounds.center());
    for (const TPart& part : FromBackToFront()) part.Paint(painter);
    // In the same projected coordinates as the parts, and on top of them all.
    if (aLater) aLater(painter);
    painter.end();
    image.setDevicePixelRatio(1);
    return image;
}
