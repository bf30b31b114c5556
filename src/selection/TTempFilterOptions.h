#pragma once

#include <QStringList>

#include "selection/TSelectionInput.h"

class IQuery_Intf;

// What all product filters share: the heads of their queries, and readers that fill the products of the program.
class TTempFilterOptions {
public:
    // "SELECT … FROM …"; kinds are those of TFilterType and, from 30 on, numbers of their own. "" for an unknown one.
    static QString CreateSQLHeader(const TSelectionInput& aInput, int aKind);
    // Combinations with their mechanical (M) and drive (D) rows, for FROM
    static QString AllocationJoin(const TSelectionInput& aInput);

    static QStringList GetOrvaneOnly(TApplicationType aKind);  // series that are offered in closed loop only

    // TTempFilterOptions_Families.cpp: fill gProducts. While no family is chosen the filter input follows.
    static void ReadAxisFamilyNamesExt(IQuery_Intf* aQuery);  // opened with header 31
    static void ReadControlFamilyNamesExt();
    static void ReadGearFamilyNamesExt();
    static void ReadMotorFamilyNamesExt();
};
