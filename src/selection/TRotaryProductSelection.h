#pragma once

#include "selection/TRotaryFilter.h"

// The product selection of the rotary application.
class TRotaryProductSelection : public TRotaryFilter {
public:
    TRotaryProductSelection();
    QString CreateSQLHeader(int aKind) const override;

    void ActivateFilterSystemIdList(int aFilterType, bool aDebugOnly);
    void CreateFilterDiagnosis(int aFilterType, bool aCopyToDebug);
    QString FilterAxisIdList(bool& aFound) override;  // the remaining axes by number; aFound becomes false without one
    void CheckSystemZeroResult() override;            // tells the user what leaves no combination
    void ReadAxisFamilyNamesExt();
    QStringList ReadAxisFamilyNameList(bool aUseAxisTechnologyInput) override;  // families that the inputs leave
    double GetCurrentSpeedMax();          // rad/s, of the combinations that are left
    double ReadMaxAccelerationOfCombi();  // rad/s², of the selected one

    double TorqueByExcentricity = -1;  // N·m, as of the last possible acceleration

private:
    void CreateActuatorFilter(int aFilterType, QStringList& aList);
    void CreateSystemFilter(int aFilterType, QStringList& aList);
    QStringList ReadAxisFamiliesIdList();  // also counts the rotary modules
    void CalcPossibleAccDecMax();
    void ReadMinMaxValues(const TFilterResults& aResults);
    static void MinMaxValuesDone();
    double ReadMaxAcceleration();
    void AddActuatorZeroResultSteps(TZeroResultDiagnosis& aDiagnosis);
    static int CheckInputLimits();
};
