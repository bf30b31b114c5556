#pragma once

#include <QSize>
#include "core/TBusyCursor.h"

class TVantoRichEdit;

// That fits the page shown. Below 1 only to keep its right edge in the window: lower pages are scrolled.
double CalcMainFormZoomFactor(QSize aMainWindow);
QMargins FrameMargins(const QWidget& aWindow);  // title bar and borders, also before it has some

void FocusInvalidInput();  // after a message: the first red field, ready to be typed over

void WritePartsListAnew();      // in the language and the units just chosen, if its system is still there
void ShowPendingHelpMessage();  // only when a part of the chosen system can't be ordered

// Lines are translated; the first one and those behind an empty line are headings. Nothing without the file.
void LoadTextFileToRichEdit(const QString& aFile, TVantoRichEdit& aEdit);
