#pragma once

#include <QString>

#include "core/GlobalTypes.h"

// Static sizing of a rotary drive: expressions and conditions that the database evaluates for all combinations at once.
// SI units at the output.
class TRotaryStaticCalculation {
public:
    static bool IsRunUp();  // the motion profile of run-up and continuous operation is active

    static double StaticCalcTorqueByExcentricity(TCalcValueType aMode);  // N·m, of the load's weight

    static QString GetMotorRpmInRadPerSecSql();
    static QString GetMotorRunUpTimeSql();
    static QString GetNominalTorqueMaxSql();
    static QString GetStaticCalcExtTorqueMaxSql();
    static QString StaticCalcMaxInertiaSql(TCompareType aCompareType);  // of the drive, or the largest external one
    static QString FilterMaxExtInertia();

    // Usable torque: at the final speed, its maximum, and their means over the run-up
    static QString GetStaticCalcUsableTorqueMaxAbs();
    static QString GetStaticCalcUsableTorqueVMax();
    static QString GetStaticCalcUsableTorqueNominalMean();
    static QString GetStaticCalcUsableTorqueMaxMeanSql();
    static QString FilterExtTorqueMaxAbs();
    static QString FilterExtTorqueNominalMean();
    static QString MaxAccelerationMaxSql();

    // rad/s that the selected drive holds at the external torque; from the current rows of the component tables
    static double CalcAngularSpeedRmsAtOutput();
};
