#pragma once

#include "core/GlobalTypes.h"
#include "interfaces/IAHelpMessages.h"

// What the help panel says about the control with a help number, page by page. Texts with keys; empty: nothing of its
// own, the page explains itself. The texts of the result pages are about the selected system.

QString DisplayHelpFrameResult(THelpMsg aHelpMsg);
QString CreateHelpTextWarningSign();  // what the warning sign of the selected system means
// Tooltip of a load column for any system of the list, translated. Moves no cursor.
QString CreateHelpTextLoadColumn(TResultColumnType aColumn, int aSystemId);
