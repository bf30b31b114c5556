#pragma once

#include "selection/TSelectionInput.h"

// Static sizing of a rotary drive: expressions and conditions that the database evaluates for all combinations at once.
// SI units at the output.
class TRotaryStaticCalculation {
public:
    static double StaticCalcTorqueByExcentricity(TCalcValueType aMode);  // N·m, of the load's weight

    static QString GetMotorRpmInRadPerSecSql();
    static QString GetMotorRunUpTimeSql();
    static QString GetNominalTorqueMaxSql();
    static QString GetStaticCalcExtTorqueMaxSql();
    static QString StaticCalcMaxInertiaSql(const TSelectionInput& aInput,
                                           TCompareType aCompareType);  // of the drive, or the largest external one
    static QString FilterMaxExtInertia(const TSelectionInput& aInput);

    // Of the speeds in the motor's curve, what it reaches: at low voltage they follow it, and the cable takes some of it.
    static QString SpeedShareSql(const TSelectionInput& aInput);

    // Usable torque: at the final speed, its maximum, and its mean over the run-up
    static QString GetStaticCalcUsableTorqueMaxAbs(const TSelectionInput& aInput);
    static QString GetStaticCalcUsableTorqueVMax(const TSelectionInput& aInput);
    static QString GetStaticCalcUsableTorqueNominalMean(const TSelectionInput& aInput);
    static QString FilterExtTorqueMaxAbs(const TSelectionInput& aInput);
    static QString FilterExtTorqueNominalMean(const TSelectionInput& aInput);
    static QString MaxAccelerationMaxSql(const TSelectionInput& aInput);

    // Run-up to the final speed: the acceleration that a drive can keep up to there, the one that a time asks for, and
    // the shortest time with it. rad/s², rad/s, s
    static QString RunUpAccelerationSql(const TSelectionInput& aInput);
    static double RunUpAcceleration(double aSpeed, double aTime);
    static double RunUpTime(double aSpeed, double aAcceleration);

    // rad/s that the selected drive holds at the external torque; from the current rows of the component tables
    static double CalcAngularSpeedRmsAtOutput();
};
