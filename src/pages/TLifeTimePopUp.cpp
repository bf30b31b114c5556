#include "pages/TLifeTimePopUp.h"

#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "model/TUserSettingsMgr.h"
#include "views/DialogFrames.h"
#include "views/ProductPictures.h"

void TLifeTimePopUp::Created() {
    auto& frame = Form<TFrameLifeTimeSettings>();
    frame.edLifeTimeNoOfCycles.SetText(QString::number(gUserSettingsMgr->NoOfCycles()));
    frame.cbLifeTimeTimeBase.SetItemIndex(gUserSettingsMgr->CyclesPer() - 1);
    frame.rbShiftOperationSelection.SetValue(gUserSettingsMgr->NoOfShifts() - 1, true);
    LoadImageFromDb(PicGlobal, frame.imgActuatorServiceLife, 8);
}

void TLifeTimePopUp::Finished(int aResult) {
    if (aResult != MrOk) return;
    const auto& frame = Form<TFrameLifeTimeSettings>();
    gUserSettingsMgr->SetNoOfCycles(int(RoundHalfAwayFromZero(frame.edLifeTimeNoOfCycles.Value())));
    gUserSettingsMgr->SetCyclesPer(frame.cbLifeTimeTimeBase.ItemIndex() + 1);
    gUserSettingsMgr->SetNoOfShifts(frame.rbShiftOperationSelection.GetSelectedIndex() + 1);
}

void TLifeTimePopUp::Closed(int aResult) {
    if (aResult == MrOk) gBroker->SetMessage(msgUpdatePage);
}
