#pragma once

#include "selection/TProductSelection.h"
#include "selection/TRotaryFilter.h"

// The product selection of the rotary application.
class TRotaryProductSelection : public TProductSelection, public TRotaryFilter {
public:
    void ReadAxisFamilyNamesExt() const override;
    // s, of the combinations that the other inputs leave; 0: none has torque left
    double GetShortestRunUpTime(const TSelectionInput& aInput, const TAskDatabase& aAsk) const;
    static double ReadMaxAccelerationOfCombi();  // rad/s², of the selected one

protected:
    QString ChosenTechnologySQL(const TSelectionInput& aInput) const override;
    TConditions CreateActuatorFilter(const TSelectionInput& aInput) const override;
    TConditions SizingConditions(const TSelectionInput& aInput) const override;
    THelpMsg CheckInputLimits(const TSelectionInput& aInput) const override;
    QString MinMaxValuesSQL(const TSelectionInput& aInput) const override;
    void FindWaysOut(TSelectionInput& aInput, const TAskDatabase& aAsk) const override;
    void ReadMinMaxValues(const TFilterResult& aResult, TMotionTask& aTask, TInputValue& aRunUpTime) const override;
    void ReadMotionLimits(const TFilterResult& aResult) override;
    void CalcPossibleAccDecMax() override;

private:
    double ReadMaxAcceleration();  // rad/s², of all combinations with the load

    struct TDrive {
        double Torque, Inertia;  // at the output, SI
    };
    QVector<TDrive> fDrives;  // of all combinations, once it's asked for
};
