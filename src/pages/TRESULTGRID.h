#pragma once

#include <QPointer>
#include <memory>
#include "controls/TVantoGrid.h"

// The ranked list of systems on the result page: its grid shows the rows of the result query, of which it reads those in
// view. Answers what the user does in it. Made anew for each result page.
class TRESULTGRID {
public:
    struct TColumn {
        GlobalTypes::TResultColumnType Type;
        QString Heading, SortField;
        THelpMsg Help = 0;
    };

    explicit TRESULTGRID(TVantoGrid& aGrid);  // columns, their widths and events; ReadData follows
    void ReadData();                          // msgReadResultGrid: all rows, in the chosen order; sends msgUpdatePage
    void Shown();                             // its page is in the window: takes the keyboard
    void ShowSelectedBar();                   // the selected system, in the middle of the grid

private:
    TCellSettings CellOf(int aCol, int aRow) const;
    void ExecuteCellSelect();
    void StoreCompareMark(int aRow);
    void VantoGridFixedCellExt(int aCol);
    void SaveColumnWidths();
    void RestoreColumnWidths();

    const QPointer<TVantoGrid> fGrid;
    QList<TColumn> fColumns;
    QSet<QString> fMarked;  // systems, when the rows were read
    int fWarning = -1;      // its picture in the grid
};
inline std::unique_ptr<TRESULTGRID> gResultGrid;  // does nothing once its page has gone
