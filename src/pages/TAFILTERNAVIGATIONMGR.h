#pragma once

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
    static void WriteGuideDesign(TRbCbButtonList& aList, int aBits);
    static void UpdateProductState(TProductRangeBlock& aRange, const TProductFilter_Input& aFilter);
};
