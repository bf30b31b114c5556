#pragma once

#include "selection/TLinearFilter.h"
#include "selection/TResultFilter.h"

// The results of the linear and the expert application.
class TLinearResultFilter : public TResultFilter, public TLinearFilter {
public:
    std::unique_ptr<TResultFilter> Copy() const override { return std::make_unique<TLinearResultFilter>(*this); }
    void FILTERTIMEANDSTROKES() override;

protected:
    QStringList AxisConditions(const TSelectionInput& aInput) const override;
    QStringList Conditions(const TSelectionInput& aInput) const override;
    QString ListColumns(const TSelectionInput& aInput) const override;
    void AddAxisZeroResultSteps(const TSelectionInput& aInput, TZeroResultDiagnosis& aDiagnosis) const override;

private:
    static void UpdateTimeDeleteList();
};
