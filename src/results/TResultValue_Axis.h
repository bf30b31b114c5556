#pragma once

#include "results/TResultValues.h"

// Forces on the axis in each phase, for its table. Texts are in the user's unit, ratios are 1 for 100 %.
class TResultValue_Axis : public TResultValues {
    using M = TCalcMode;
    using F = TFeatureType;

public:
    QString F_External(int aStep) const { return Force(CalcExternalForce(aStep)); }
    QString F_Grav_acc(int aStep) const { return Force(CalcAccForce(aStep, M::CmAcceleration, F::FtGravity)); }
    QString F_Grav_Speed(int aStep) const { return Force(CalcAccForce(aStep, M::CmSpeed, F::FtGravity)); }
    QString F_Grav_Dec(int aStep) const { return Force(CalcAccForce(aStep, M::CmDeceleration, F::FtGravity)); }
    QString F_Grav_DwellTime(int aStep) const { return Force(CalcAccForce(aStep, M::CmPause, F::FtGravity)); }
    QString F_Acc_Acc(int aStep) const { return Force(CalcAccForce(aStep, M::CmAcceleration, F::FtAcceleration)); }
    QString F_Acc_Dec(int aStep) const { return Force(CalcAccForce(aStep, M::CmDeceleration, F::FtAcceleration)); }
    QString F_Acc_Speed(int) const { return Force(0); }
    QString F_Acc_DwellTime(int) const { return Force(0); }
    QString F_Usable_Acc(int aStep) const { return Force(CalcTotalLoadForce(M::CmAcceleration, aStep)); }
    QString F_Usable_Dec(int aStep) const { return Force(CalcTotalLoadForce(M::CmDeceleration, aStep)); }
    QString F_Usable_Speed(int aStep) const { return Force(CalcTotalLoadForce(M::CmSpeed, aStep)); }
    QString F_Usable_DwellTime(int aStep) const { return F_Usable_Speed(aStep); }
    QString F_Friction(TCalcMode aCalcMode, int aStep) const { return Force(CalcFrictionForce(aCalcMode, aStep)); }
    QString F_AxisInclFriction(TCalcMode aCalcMode, int aStep) const {
        return Force(std::abs(CalcAxisDriveForce(aCalcMode, aStep, TAxisTechnologyType::AtToothbeltAndSpindle)));
    }
    QString F_nutz_max(TCalcMode aCalcMode, int aStep) const { return Force(DriveForce(aCalcMode, aStep)); }
    QString F_Usable_Max_Product() const { return Force(DriveForce(M::CmMaxAbsCycleProduct, -1)); }
    QString F_mean(TCalcMode aCalcMode, int aStep) const { return Force(Read_F_Mean_InclMaxAxis(aCalcMode, aStep)); }

    double Percent_F_abs_max(TCalcMode aCalcMode, int aStep) const;
    double Percent_F_Usable(TCalcMode aCalcMode, int aStep) const;
    double Percent_F_mean(TCalcMode aCalcMode, int aStep) const;  // these two can exceed 1
    double Percent_F_UsableMax_Fmean_max(TCalcMode aCalcMode, int aStep) const;

    // Columns 10 and 11 exist for ball screws only.
    TTableHeader ReadTableHeader(int aCol) const;

private:
    static QString Force(double aValue) { return Text(2, aValue); }
    double DriveForce(TCalcMode aCalcMode, int aStep) const {
        return CalcAxisDriveForce(aCalcMode, aStep, TAxisTechnologyType::AtNoAxisTechnology);
    }
    double Read_F_Mean_InclMaxAxis(TCalcMode aCalcMode, int aStep) const;
};
