#include <QScopedValueRollback>
#include "app/TApplicationMain.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "interfaces/THelpMessageData.h"
#include "model/TApplicationData.h"
#include "model/TDataManager.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionTask.h"
#include "model/TProjectDataManager.h"
#include "motion/TMpManager.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "selection/TFilterManager.h"
#include "views/MainPages.h"

// Whether the inputs of the page shown allow to leave it for another one.
static bool CheckInputs(std::initializer_list<int> aInputs) {
    gProgramStatus.IsChangePageAllowed = true;
    for (const int input : aInputs)
        if (gProgramStatus.IsChangePageAllowed) gBroker->SetMessage(msgInputValidity, input);
    return gProgramStatus.IsChangePageAllowed;
}

void TApplicationMain::TabSetGUIChange(int aNewTab, bool& aAllowChange) {
    if (aNewTab == gProgramStatus.ActivePageMain) return;  // the program shows where it is
    aAllowChange = false;
    if (fIsChangingPage || !gNavigationManager->IsChangeToPageAllowed) return;
    const QScopedValueRollback changing(fIsChangingPage, true);
    gUserSelected_Input->TargetTabClicked = gProgramStatus.TargetTabByProgram = aNewTab;
    aAllowChange = TabChange(aNewTab);
}

bool TApplicationMain::TabChange(int aNewTab) {
    const bool isStartPage = gNavigationManager->ApplicationType() == TApplicationType::AtNone;
    const int target = gProgramStatus.fAvailablePageMain.value(aNewTab);
    switch (ActivePageId()) {
        case PgFilter:
            if (target != PgApplication && !CheckInputs({150, 151, 152})) return false;
            if (std::exchange(gNavigationManager->ActivateFilterMinMaxTotal, false))
                gBroker->SetMessage(msgRunMinMaxFilter);
            break;
        case PgMotionProfile:
            gMpManager->CheckMpInputs();
    }
    gProgramStatus.IsChangePageAllowed = true;

    switch (target) {
        case PgApplication:
            if (!AskSave()) return false;
            ReturnToApplicationSelection();
            return true;
        case PgSystemParameter:
            if (isStartPage) {
                if (TApplicationData::ApplicationTypeSelection != 1) return false;
                gBroker->SetMessage(msgLoadLinearApplication);
                EnableMainPage(PgProjectData);
                EnableSaving(true);
            }
            break;
        case PgResults:
        case PgDetails:
        case PgPartsList:
            if (!CheckChangeToResultPages()) return false;
            break;
        case PgProjectData:
            if (!isStartPage) break;
            gNavigationManager->ChangePageProjectDataFromPageAppl();
            return true;
    }
    ChangeTabset();
    return gProgramStatus.IsChangePageAllowed;
}

// Sends the page change that TargetTabByProgram asks for.
void TApplicationMain::ChangeTabset() {
    gBroker->SetMessage(msgChangePage);
    if (gProgramStatus.ActivePageMain < gProgramStatus.fAvailablePageMain.size() - 1)
        EnableMainPage(gProgramStatus.fAvailablePageMain[gProgramStatus.ActivePageMain + 1]);
}

void TApplicationMain::ReturnToApplicationSelection() {
    gMotionTask_Input->ApplicationType = TApplicationType::AtNone;
    gGlobalParam->SetInitValue();
    gUserSelected_Input->InitTabs();
    gProjectDataManager->LoadedProject_File.clear();
    for (const auto message : {msgInitInputData, msgInitApplication, msgLoadApplication}) gBroker->SetMessage(message);
    EnableSaving(false);
}

// ---- on the way to the results

bool TApplicationMain::CheckChangeToResultPages() {
    gMpManager->CheckMpInputs();
    if (!gMpManager->CheckMpFaultsList(TMotionProfileGridColumns::NoMpCol)) {
        gBroker->SetMessage(msgShowMessage);
        return false;
    }
    gDatabase->MasterSourceIsResult();
    return IsResultPage(ActivePageId()) || CheckLeaveInputPages();
}

bool TApplicationMain::CheckLeaveInputPages() {
    gHelpMessageData.Init();
    if (gNavigationManager->IsAllowedStartSimu()) gBroker->SetMessage(msgActivateFilter, FtSystemNow);
    if (gFilterManager->FilterCount() <= 0) {
        gNavigationManager->CreateNoSimuByZeroCount();
        return false;
    }
    const bool isAllowed = CheckInputs({103, 135, 136});
    if (!gHelpMessageData.MessageText.isEmpty()) gBroker->SetMessage(msgShowMessage);
    return isAllowed;
}
