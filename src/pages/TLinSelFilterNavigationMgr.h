#pragma once

#include "pages/TASelFilterNavigationMgr.h"

// The filter page of the linear application: adds the page of the axes.
class TLinSelFilterNavigationMgr : public TASelFilterNavigationMgr {
public:
    void UpdateFrame() override;
    void InitValuesOfFrame() override;
    void ShowScaleUnitAndValue() override;
};
