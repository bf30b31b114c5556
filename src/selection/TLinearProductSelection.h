#pragma once

#include "selection/TLinearFilter.h"
#include "selection/TLinearStaticCalculation.h"
#include "selection/TProductSelection.h"

// The product selection of the linear application, and of the linear data in the expert one.
class TLinearProductSelection : public TProductSelection, public TLinearFilter {
public:
    void ReadAxisFamilyNamesExt() const override;
    void ReadAxisProductMatrix(bool aUseCompleteFilter) const;  // into the axis-data query of the database
    std::unique_ptr<IQuery_Intf> ReadExpertPropsActuator() const;
    std::unique_ptr<IQuery_Intf> ReadExpertPropsMountKit() const;

protected:
    QString ChosenTechnologySQL(const TSelectionInput& aInput) const override;
    TConditions CreateActuatorFilter(const TSelectionInput& aInput) const override;
    TConditions SizingConditions(const TSelectionInput& aInput) const override;
    THelpMsg CheckInputLimits(const TSelectionInput& aInput) const override;
    void FindWaysOut(TSelectionInput& aInput, const TAskDatabase& aAsk) const override;
    double ReadAxisGliding(const TSelectionInput& aInput, const TAskDatabase& aAsk) const override;
    QString MinMaxValuesSQL(const TSelectionInput& aInput) const override;
    void ReadMinMaxValues(const TFilterResult& aResult, TMotionTask& aTask, TInputValue& aRunUpTime) const override;
    void ReadMotionLimits(const TFilterResult& aResult) override;
};
