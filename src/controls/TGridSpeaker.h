#pragma once

class QAccessibleInterface;
class TStringGrid;

// What screen readers are told of a grid: a table whose cells can be asked for one by one, with their headings.
QAccessibleInterface* NewGridSpeaker(TStringGrid& aGrid);
void TellCheck(TStringGrid& aGrid, int aCol, int aRow);  // the user has clicked this check box
void TellSelection(TStringGrid& aGrid);                  // of the row where the keyboard is
