#include "views/TAdapterFrame.h"

#include "views/ExpertFrames.h"
#include "views/FilterFrames.h"
#include "views/InputFrames.h"
#include "views/ProductPictures.h"
#include "views/ResultFrames.h"

bool TAdapterFrame::IsResultFrame() const { return As<TResultFrame>(); }
bool TAdapterFrame::IsExpertResultFrame() const { return As<TFrameMainExpertResult>(); }
bool TAdapterFrame::IsSystemParamFrame() const {
    return As<TFrameLinearSystemParameter>() || As<TFrameRotSystemParameter>() || As<TFrameExpertSystemParameter>();
}
bool TAdapterFrame::IsFilterFrame() const { return As<TFrameMainFilter>(); }
bool TAdapterFrame::IsSelectionFrame() const {
    return IsSystemParamFrame() || IsFilterFrame() || As<TFrameMainExpertFilter>() || As<TFrameMainLinearGuide>() ||
           IsMotioprofileFrame();
}
bool TAdapterFrame::IsMotioprofileFrame() const { return As<TFrameMainMotionProfile>(); }
bool TAdapterFrame::IsResultDetailsFrame() const { return As<TFrameMainResultDetails>(); }
bool TAdapterFrame::IsPartsListFrame() const { return As<TFrameMainPartsList>(); }

TVantoGrid* TAdapterFrame::GetVantoResultGrid() const {
    auto* frame = As<TResultFrame>();
    return frame ? &frame->VantoResultGrid : nullptr;
}
TStringGridEx* TAdapterFrame::GetMotionProfileGrid() const {
    auto* frame = As<TFrameMainMotionProfile>();
    return frame ? &frame->MpGrid : nullptr;
}
QMenu* TAdapterFrame::GetSelectionPopUpMenu() const {
    auto* frame = As<TFrameMainLinearResult>();
    return frame ? &frame->popSelectResult : nullptr;
}

void TAdapterFrame::SetImageMainResult(int aTableKind, int aImageId) const {
    auto* frame = As<TResultFrame>();
    if (!frame) return;
    TVantoImage* image = aTableKind == PicAxis         ? &frame->ImgAxis
                         : aTableKind == PicMotor      ? &frame->ImgMotor
                         : aTableKind == PicController ? &frame->ImgController
                                                       : nullptr;
    if (!image) return;
    LoadImageFromDb(aTableKind, *image, aImageId);
    image->setVisible(!image->Picture().isNull());
}
