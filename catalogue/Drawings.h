#pragma once

#include <QColor>
#include <QImage>
#include <QString>

// Product pictures, drawn after the properties of the article: a new family needs no new drawing. aFine: pixels for each
// of aSize, as they are shown larger on large screens.

struct TAxisLook {
    QString DrvTyp;                                  // construction, drive and guide, as in the product tables
    int Size = 60;                                   // mm
    bool HasMotor = false;                           // built in
    double Wide = 1, High = 1, Long = 1, Slide = 1;  // by these a series is known: profile and length of the slide
    double Rise = 0;                                 // degrees, of its length from the horizontal
};
QImage DrawAxis(const TAxisLook& aLook, QSize aSize = {240, 180}, int aFine = 2);

struct TMotorLook {
    int Type = 2;            // 1 stepper, 2 AC servo, 5 EC servo with built-in controller
    double Length = 1;       // of the body, to its width
    bool HasEncoder = true;  // behind the body
    int Plugs = 2;
};
QImage DrawMotor(const TMotorLook& aLook, QSize aSize = {160, 160}, int aFine = 2);

struct TControllerLook {
    double Width = 40, Height = 120;  // mm
    int Plugs = 3;
    bool HasDisplay = false;
};
QImage DrawController(const TControllerLook& aLook, QSize aSize = {120, 180}, int aFine = 2);

// An axis in its mounting position with its load: gravity and the three lever arms from the slide to the centre of mass.
struct TLoadLook {
    TAxisLook Axis;
    double Roll = 0, Rise = 0;  // degrees: about its length, raised from the horizontal
    bool Supported = false;     // slide at rest, the profile moves between two supports
};
QImage DrawLoadCase(const TLoadLook& aLook, QSize aSize = {200, 150}, int aFine = 2);

// What moves, with an arrow: "linear", "rotary", "direct" or a body on a rotary drive: "rotor", "cuboid", "shaft-in-line",
// "shaft-across", "" for the drive alone.
QImage DrawMotion(const QString& aName, QSize aSize, int aFine = 1);

// The drive alone, '1' a toothed belt, else a screw: readable in a list.
QImage DrawDriveSign(QChar aDrive);

// Signs of the program's pages, see Signs.cpp; null when the name is unknown.
QImage DrawSign(const QString& aName, const QColor& aGround);
