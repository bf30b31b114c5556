#pragma once

#include <QPointer>
#include <memory>
#include "controls/TVantoGrid.h"
#include "database/IDataset_Intf.h"

// The ranked list of systems on the result page: its grid shows the rows of the result query, of which it reads those in
// view. Answers what the user does in it. Made anew for each result page.
class TRESULTGRID {
public:
    struct TColumn {
        bool IsShown;
        struct {
            int Linear, Rotary;
        } Width;  // number of its width in the table of settings
        QString Heading, SortField;
        THelpMsg Help;
        Qt::Alignment Alignment;
        std::function<void(TCellSettings& aCell, const IField_Intf& aField, const TReadField& aRow)> Show;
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
};
inline std::unique_ptr<TRESULTGRID> gResultGrid;  // does nothing once its page has gone
