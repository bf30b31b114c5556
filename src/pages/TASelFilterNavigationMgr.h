#pragma once

#include <memory>

class TOptionList;
class TRbCbButtonList;
struct TProductFilter_Input;
struct TProductRangeBlock;

// Base of what shows the product filters: the filter page and the result filter. It only writes into the controls; the
// input managers write the model.
class TAFILTERNAVIGATIONMGR {
public:
    virtual ~TAFILTERNAVIGATIONMGR() = default;
    virtual void UpdateFrame() = 0;  // msgUpdateFilterPage: what is chosen and what can be

protected:
    // Checks the items whose option is wholly contained in the bits.
    static void WriteList(TRbCbButtonList& aList, int aBits, const TOptionList& aOptions);
    static void UpdateProductState(TProductRangeBlock& aRange, const TProductFilter_Input& aFilter);
};

// The filter page: shows one of its sub-pages and fills it. Made anew for each filter page, when gMainFrame is the page.
class TASelFilterNavigationMgr : public TAFILTERNAVIGATIONMGR {
public:
    void Initialize();                     // tabs, and the sub-page shown last
    bool ChangePage(int aTab);             // false: refused, the sub-page before stays
    void UpdateFrame() override;           // msgUpdateFilterPage
    virtual void InitValuesOfFrame();      // msgInitLinSelFilterValues, msgInitRotSelFilterValues: what is offered
    virtual void ShowScaleUnitAndValue();  // msgShowFilterScaleUnits: values and units of the edits
};
inline std::unique_ptr<TASelFilterNavigationMgr> gSelFilterNavigationMgr;
