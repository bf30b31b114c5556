#pragma once

#include <QRect>

class QPainter;
class TStringGridEx;

// Paints the step table: three header rows, then a row for each step. The values are those of TMpManager.
class TMpTableNavigationMgr {
public:
    static constexpr int HeaderRows = 3;
    explicit TMpTableNavigationMgr(TStringGridEx& aMpGrid);
    void InitMpCells();  // columns, their widths and explanations

private:
    void MpGridDrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) const;
    void DrawGroupTitle(QPainter& aPainter, int aCol, const QRect& aRect) const;
    TStringGridEx& fMpGrid;
};
