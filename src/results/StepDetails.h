#pragma once

#include <QVector>
#include "results/TResultValues.h"

// The tables that show how the selected system does each step of the motion: what loads axis, guide and motor. The same
// for the screen and the report. Component tables stand on the system.

struct TDetailsCell {
    TDetailsCell(const QString& aText = {}) : Text(aText) {}
    TDetailsCell(double aRatio);  // "87 %", as the text of a load bar

    QString Text;
    bool IsBar = false;
    double Ratio = 0;  // 1 = 100 %, never below 0
};

struct TDetailsRow {
    enum TKind {
        Step,     // a whole step
        Phase,    // of a step: four follow one another
        Gap,      // without cells
        Cycle,    // largest values
        Caption,  // of the mean values that follow
        Mean,     // of a step
        Total     // mean value of the cycle
    } Kind;
    QVector<TDetailsCell> Cells;
};

struct TDetailsTable {
    QVector<TTableHeader> Header;  // a column each
    QVector<TDetailsRow> Rows;
    QString MeanNote = {};  // on the mean values
};

// Values of the steps: the movement at the load (DtMotionProfile), its phases (DtDynamicData), at the motor
// (DtProductData). Rotary applications have the last one only.
TDetailsTable CreateMotionDetails(TDocuType aKind);
TDetailsTable CreateAxisDetails();
TDetailsTable CreateGuideDetails();
TDetailsTable CreateMotorDetails();
