#pragma once

#include <QColor>
#include <QFont>
#include <QFontMetrics>
#include <QRect>

class QKeyEvent;
class QPainter;
class QWidget;

// The colours of the program; one accent, the rest quiet.
inline const QColor cBlue{0, 145, 220};            // mouse over, buttons, marks, focus, links, load bars
inline const QColor cLightBlue{220, 235, 246};     // content panels, unfilled part of bars
inline const QColor cWhite{255, 255, 255};         // window, blocks, edits, text on blue
inline const QColor cSilver{192, 192, 192};        // outlines, separators, text of disabled items
inline const QColor cLightGrey{204, 204, 204};     // outline and text of disabled buttons, outline of unselected tabs
inline const QColor cNearWhite{246, 246, 246};     // unselected tabs, unit buttons, read-only edits
inline const QColor cGreyText{170, 170, 170};      // disabled tabs
inline const QColor cGrey{128, 128, 128};          // disabled unit button, frame lines of cells
inline const QColor cRed{255, 0, 0};               // invalid input, warnings, bars above 100 %
inline const QColor cSkyBlue{166, 202, 240};       // selected row of the result grids
inline const QColor cLine{235, 235, 235};          // between the rows of a grid
inline const QColor cSelectedStep{208, 236, 255};  // selected motion step, "size offered" in the product matrix

// Font, style and palette of the application: once at start-up, before the first widget.
void SetApplicationLook();
void ZoomToolkitFonts(double aFactor);  // of menus, tool tips and the toolkit's own dialogs

// Within whole pixels of the screen: where it is scaled by 125 or 150 %, sides would vanish or differ in width.
void DrawOutline(QPainter& aPainter, const QRect& aRect, QColor aColor, int aWidth = 1);
void DrawArrow(QPainter& aPainter, const QRectF& aRect, bool aUp, QColor aColor);    // small triangle in the middle
QString ElideLines(const QFontMetrics& aMetrics, const QString& aText, int aWidth);  // each line for itself
bool IsClickKey(const QKeyEvent& aEvent);                                            // Enter or Space
// A caption with '&' before its access key: its first letter that aTaken doesn't hold yet. Other '&' stay text.
QString WithAccessKey(const QString& aCaption, QString& aTaken);
// Dotted outline while the user moves by keyboard; after a click it would only disturb.
void DrawFocus(QPainter& aPainter, const QWidget& aWidget, const QRect& aRect, bool aHasFocus, QColor aGaps = {});
