#include "pages/TAFILTERNAVIGATIONMGR.h"

#include "model/TFilterOptions.h"
#include "model/TProductFilter_Input.h"
#include "views/ProductPictures.h"
#include "views/SharedBlocks.h"

void TAFILTERNAVIGATIONMGR::WriteList(TRbCbButtonList& aList, int aBits, const TOptionList& aOptions) {
    for (int item = 0; const auto& option : aOptions)
        aList.SetValue(item++, (aBits & option.BitValue) == option.BitValue);
}

void TAFILTERNAVIGATIONMGR::WriteGuideDesign(TRbCbButtonList& aList, int aBits) {
    constexpr int isProtected = 8 | 128, extended = 4 | 16;
    aList.SetValue(0, (aBits & isProtected) == isProtected);
    aList.SetValue(1, aBits & extended);
}

void TAFILTERNAVIGATIONMGR::UpdateProductState(TProductRangeBlock& aRange, const TProductFilter_Input& aFilter) {
    constexpr int stars = 602, secondItem = 1;  // the full range
    if (auto* core = aRange.RbListCoreOrFullRange.GetItem(0); !core->ImageAssigned())
        core->SetBmp(QPixmap::fromImage(GetGraphicFromDb(PicGlobal, stars)));
    WriteList(aRange.RbListCoreOrFullRange, aFilter.ProductStateRb, TFilterOptions::ProductStatusMainRange());
    WriteList(aRange.cbProductStateTypeSpecial, aFilter.ProductStateCbSpecialRange,
              TFilterOptions::ProductStatusSpecialRange());
    WriteList(aRange.cbProductStateTypeJqx, aFilter.ProductStateCbJqx, TFilterOptions::ProductStatusJqxRange());
    if (aRange.RbListCoreOrFullRange.IsChecked(secondItem))
        aRange.cbProductStateTypeSpecial.EnableAll();
    else
        aRange.cbProductStateTypeSpecial.DisableAll();
}
