#include "pages/TStartNavigationManager.h"

#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "interfaces/IApplicationMain.h"
#include "interfaces/IVelmora.h"
#include "model/TApplicationData.h"
#include "model/TUserSelected.h"
#include "views/InputFrames.h"
#include "views/MainPages.h"
#include "views/ProductPictures.h"

TStartNavigationManager::TStartNavigationManager() {
    gUserSelected_Input->TargetTabClicked = gProgramStatus.TargetTabByProgram = 0;
}

bool TStartNavigationManager::ChangePage(int aPageIndex) {
    DestroyFrame();
    if (gProgramStatus.fAvailablePageMain.value(aPageIndex) != PgApplication) return true;
    NewPage(QStringLiteral("TFrameApplicationSelection"));
    UpdateFrame();
    gBroker->SetMessage(msgTranslateMainWindow);
    ShowPage();
    if (gApplicationMain) gApplicationMain->ResetInputForNewProject();
    return true;
}

void TStartNavigationManager::UpdateFrame() {
    TANAVIGATIONMANAGER::UpdateFrame();
    auto* frame = dynamic_cast<TFrameApplicationSelection*>(gMainFrame.data());
    if (!frame) return;
    const int chosen = TApplicationData::ApplicationTypeSelection;
    frame->rbLinearDrives.SetIsChecked(chosen == int(TApplicationType::AtLin));
    frame->rbRotaryDrives.SetIsChecked(chosen == int(TApplicationType::AtRot));
    frame->PanelBlock2.setEnabled(false);  // has no pages yet
}

void TStartNavigationManager::UpdateImagesAdmin() {
    auto* frame = dynamic_cast<TFrameApplicationSelection*>(gMainFrame.data());
    if (!frame) return;
    LoadImageFromDb(PicGlobal, frame->ImApplicationLinear, 5);
    LoadImageFromDb(PicGlobal, frame->ImApplicationRotary, 6);
    frame->ImApplicationLinear.SetClickable(true);
}
