#pragma once

#include "selection/TResultFilter.h"

// The results of the rotary application.
class TRotaryResultFilter : public TResultFilter {
public:
    std::unique_ptr<TResultFilter> Copy() const override { return std::make_unique<TRotaryResultFilter>(*this); }

protected:
    TConditions AxisConditions(const TSelectionInput& aInput) const override;
    QString ListColumns(const TSelectionInput& aInput) const override;
};
