#pragma once

#include <QStringList>
#include <functional>

#include "core/GlobalTypes.h"

class IQuery_Intf;

// What all product filters share: the heads of their queries, and lists of what the current result holds.
// Readers fill the products of the program from the database.
class TTempFilterOptions {
public:
    virtual ~TTempFilterOptions() = default;

    // "SELECT … FROM …"; kinds are those of TFilterType and, from 30 on, numbers of their own. "" for an unknown one.
    virtual QString CreateSQLHeader(int aKind) const;
    static QString AllocationJoin();  // combinations with their mechanical (M) and drive (D) rows, for FROM

    // Distinct values in the current result, ascending; "---": no gear unit, motor size 0
    QStringList AllResultAxisSizes, AllResultGearRatios, AllResultMotorSizes;
    QStringList OptSizeZylElkList;  // NUMMER_ALLOCELK of the result rows with an optimal axis size
    double AxisGlidingResult = 0;   // N, by which the load exceeds the friction of the axis; -9999: no axis

    static QStringList GetOrvaneOnly(TApplicationType aKind);  // series that are offered in closed loop only

    // Temperature limits of the chosen families into gFilterOptions, in the thread of the minima and maxima
    static void UpdateMinMaxTemps(std::function<void()> aDone);

    // TTempFilterOptions_Results.cpp: fill the lists above and bring the result filter in line with them
    void ReadAllResultAxisSizes();
    void ReadAllResultGearRatios();
    void ReadAllResultMotorSizes();

    // TTempFilterOptions_Families.cpp: fill gProducts. While no family is chosen the filter input follows.
    void ReadAxisFamilyNamesExt(IQuery_Intf* aQuery);  // opened with header 31
    void ReadControlFamilyNamesExt();
    void ReadGearFamilyNamesExt();
    void ReadMotorFamilyNamesExt();
};
