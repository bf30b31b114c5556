#pragma once

#include "database/IADSDatabase.h"

// Query texts and calculations over several tables, on gDatabase. GUI thread.
class TDatabaseFunctions {
public:
    static QString FSchubSql();                                 // feed force in N as an expression
    static double FSchubCalc(IDataset_Intf* aMechanicalTable);  // the same from its and the drive table's current row
    static double FSchubCalc(double aPeakTorque, double aFriction, double aRadius);  // N·m, N·m, mm
    // One flag for each axis technology, summed up. The caller adds FROM, conditions and ") AS Alias".
    static QString AxisTechnologySelectSql(const QString& aSuffix, int aMode);
    static QString MotorDiagramFilterStr(const QString& aSystemId);
    static bool CreateAndIsEmptyTempTable(ITable_Intf* aTable);  // creates it when missing; true: it holds no row
    static void UpdateIsWithLeadScrew(bool aIsGantry, bool aIsGuideAllowed);  // into gProgramStatus
    // A column of Zd_Result or of the component table that the end of its name tells, from the current row.
    static IField_Intf ReadSystem(const QString& aColumn);
    static bool LocateSystem(IDataset_Intf& aResults, int aSystemId);  // searches only when it stands elsewhere
    static void SetImageTableMasterSources();                          // pictures follow the result query
    static void StoredProcMaxAcc();  // logs when MaxAcceleration can't run on this product data
    // rad/s², the largest of all rotary combinations; kg·m², N·m, N·m; -9999 without a combination
    static double MaxAcceleration(double aInertia, double aTorqueMax, double aTorqueByExcentricity);
};
