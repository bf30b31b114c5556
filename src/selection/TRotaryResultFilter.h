#pragma once

#include "selection/TResultFilter.h"

// The results of the rotary application.
class TRotaryResultFilter : public TResultFilter {
protected:
    QStringList AxisConditions(const TSelectionInput& aInput) const override;
    QString ListColumns() const override;
};
