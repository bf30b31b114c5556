#pragma once

#include <QPointer>
#include <memory>
#include "controls/TVantoGrid.h"

// The ranked list of systems on the result page: fills its grid from the result query, and answers what the user does in
// it. Made anew for each result page.
class TRESULTGRID {
public:
    explicit TRESULTGRID(TVantoGrid& aGrid);  // columns, their widths and events; ReadData follows
    void ReadData();                          // msgReadResultGrid: all rows, in the chosen order; sends msgUpdatePage
    void Shown();                             // its page is in the window: takes the keyboard
    void ShowSelectedBar();                   // the selected system, in the middle of the grid

private:
    void ExecuteCellSelect();
    void StoreCompareMark(int aRow);
    void VantoGridFixedCellExt(int aCol);
    void SaveColumnWidths();
    void RestoreColumnWidths();

    const QPointer<TVantoGrid> fGrid;
};
inline std::unique_ptr<TRESULTGRID> gResultGrid;  // does nothing once its page has gone
