#pragma once

#include "pages/TASelFilterNavigationMgr.h"

struct TFrameLinearAxisFilter;
struct TFrameSelFilterExpertOrdercode;

// The filter page of the linear application: adds the pages of the axes and of the order codes.
class TLinSelFilterNavigationMgr : public TASelFilterNavigationMgr {
public:
    void UpdateFrame() override;
    void InitValuesOfFrame() override;
    void ShowScaleUnitAndValue() override;
    void UpdateImages() override;

protected:
    bool IsPageAllowed(TAvailablePageFilter aPage) override;

private:
    static void UpdateAxisFilterPage(TFrameLinearAxisFilter& aFrame);
    static void UpdateAxisFamilies(TFrameLinearAxisFilter& aFrame);
    static void UpdateExpertOrderCodeFilter(TFrameSelFilterExpertOrdercode& aFrame);
    int fGuideShown = 0;  // in the pictures of the axes
};
