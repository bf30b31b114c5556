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
    const auto fill = [](TVantoRadioButton& aButton, int aImageId, bool aIsChosen) {
        if (!aButton.ImageAssigned()) aButton.SetBmp(QPixmap::fromImage(GetGraphicFromDb(PicGlobal, aImageId)));
        aButton.SetIsChecked(aIsChosen);
    };
    const int chosen = TApplicationData::ApplicationTypeSelection;
    fill(frame->rbLinearDrives, 600, chosen == int(TApplicationType::AtLin));
    fill(frame->rbRotaryDrives, 601, chosen == int(TApplicationType::AtRot));
}

void TStartNavigationManager::UpdateImagesAdmin() {
    auto* frame = dynamic_cast<TFrameApplicationSelection*>(gMainFrame.data());
    if (!frame) return;
    const bool isLinear = TApplicationData::ApplicationTypeSelection == int(TApplicationType::AtLin);
    LoadImageFromDb(PicGlobal, frame->imgAxisAppl, isLinear ? 5 : 6);
}
