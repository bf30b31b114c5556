#pragma once

#include <array>

#include "selection/TRotaryFilter.h"

// The product selection of the rotary application.
class TRotaryProductSelection : public TRotaryFilter {
public:
    QString CreateSQLHeader(int aKind) const override;

    void CreateFilterDiagnosis(int aFilterType, bool aCopyToDebug);
    QString FilterAxisIdList(bool& aFound) override;  // the remaining axes by number; aFound becomes false without one
    void CheckSystemZeroResult() override;            // tells the user what leaves no combination
    void ReadAxisFamilyNamesExt();
    QStringList ReadAxisFamilyNameList(bool aUseAxisTechnologyInput) override;  // families that the inputs leave
    double GetCurrentSpeedMax();                 // rad/s, of the combinations that are left
    static double ReadMaxAccelerationOfCombi();  // rad/s², of the selected one

    double TorqueByExcentricity = -1;  // N·m, as of the last possible acceleration

private:
    using TLoad = std::array<double, 3>;  // inertia, torque, torque by excentricity
    static TLoad Load();

    static void CreateActuatorFilter(QStringList& aList);
    void CreateSystemFilter(int aFilterType, QStringList& aList) override;
    QStringList ReadAxisFamiliesIdList();  // also counts the rotary modules
    void CalcPossibleAccDecMax();
    void ReadMinMaxValues(const TFilterResults& aResults, const TLoad& aLoad);
    static void MinMaxValuesDone();
    double ReadMaxAcceleration();  // rad/s², of all combinations with the load
    double KeepMaxAcceleration(const TLoad& aLoad, double aAcceleration);
    void AddActuatorZeroResultSteps(TZeroResultDiagnosis& aDiagnosis);
    void AddCombinationZeroResultSteps(TZeroResultDiagnosis& aDiagnosis);
    static int CheckInputLimits();

    TLoad fLoad{-1, -1, -1};      // of the last possible acceleration
    double fMaxAcceleration = 0;  // for that load
};
