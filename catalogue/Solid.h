#pragma once

#include <QImage>
#include <QPainter>
#include <QPainterPath>
#include <QVector3D>
#include <array>
#include <functional>
#include <vector>

// Colours and pens of all product pictures. Pens have the same width in every picture, whatever its scale.
namespace Ink {
inline const QColor Line(58, 66, 74), Body(226, 230, 234), Dark(178, 186, 194), Moved(0, 145, 220), Arrow(214, 48, 40),
    Hole(250, 251, 252);
void SetPen(QPainter& aPainter, const QColor& aColor, double aPixels);
inline const double Outline = 1.6, Fine = 1;
}  // namespace Ink

// Drawings on the faces of a box, in mm from the corner with its smallest values.
struct TFaces {
    using TDraw = std::function<void(QPainter&)>;
    TDraw Front = {}, Top = {}, End = {};  // x and z, x and y, y and z
};

// A small scene of boxes and cylinders, seen from above at an angle. X runs along the axis, Y to the back, Z up.
// What stands in front hides what is behind; parts must not cross.
class TSolidScene {
public:
    using TDraw = TFaces::TDraw;

    // Mounting position in degrees: about its own length, then raised from the horizontal.
    void Turn(double aRoll, double aRise);
    void Box(QVector3D aFrom, QVector3D aTo, const QColor& aColor, const TFaces& aFaces = {});
    // From aFrom along axis 0, 1 or 2.
    void Cylinder(QVector3D aFrom, int aAxis, float aLength, float aRadius, const QColor& aColor);
    void Include(QVector3D aPoint) { fPoints.push_back(aPoint); }  // the picture has room for it
    // All parts, as large as they fit into the picture; aLater draws on top, with points from Project.
    // aFine: pixels for each of aSize, for pictures that are shown large.
    QImage Draw(QSize aSize, const TDraw& aLater = {}, int aFine = 1) const;
    QPointF Project(QVector3D aPoint) const;
    QVector3D Down() const;  // where gravity pulls, in the directions of the scene

private:
    struct TPart {
        QVector3D From, To;
        TDraw Paint;
    };
    void Add(QVector3D aFrom, QVector3D aTo, const TDraw& aPaint);
    bool MayHide(const TPart& aPart, const TPart& aOther) const;
    std::vector<TPart> FromBackToFront() const;
    QVector3D View() const;  // towards the viewer, in the directions of the scene
    QColor Shade(const QColor& aColor, int aAxis) const;

    std::array<QVector3D, 3> fTurned{QVector3D(1, 0, 0), QVector3D(0, 1, 0), QVector3D(0, 0, 1)};
    std::vector<TPart> fParts;
    std::vector<QVector3D> fPoints;
};
