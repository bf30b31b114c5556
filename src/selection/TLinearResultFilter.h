#pragma once

#include "selection/TLinearFilter.h"
#include "selection/TResultFilter.h"

// The results of the linear and the expert application.
class TLinearResultFilter : public TResultFilter, public TLinearFilter {
public:
    std::unique_ptr<TResultFilter> Copy() const override { return std::make_unique<TLinearResultFilter>(*this); }
    void FILTERTIMEANDSTROKES() override;

protected:
    TConditions AxisConditions(const TSelectionInput& aInput) const override;
    TConditions Conditions(const TSelectionInput& aInput) const override;
    QString ListColumns(const TSelectionInput& aInput) const override;

private:
    static void UpdateTimeDeleteList();
};
