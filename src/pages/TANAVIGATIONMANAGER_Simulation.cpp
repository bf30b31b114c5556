// From the inputs to the result page: the simulation run, its window, and what becomes of the results.
#include "core/ILogging.h"
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "core/Texts.h"
#include "database/TDatabaseFunctions.h"
#include "exchange/TGuiPro.h"
#include "exchange/TRadEdo.h"
#include "exchange/TSIMULATION.h"
#include "exchange/TSimulationThread.h"
#include "interfaces/IAHelpMessages.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IDialogs.h"
#include "interfaces/THelpMessageData.h"
#include "model/TDataManager.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TProductFilter_Input.h"
#include "model/TPropertyHandler.h"
#include "model/TResultStatus.h"
#include "model/TSolutionRequ.h"
#include "model/TUserSelected.h"
#include "model/TUserSettings.h"
#include "motion/TMpManager.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "pages/TRESULTGRID.h"
#include "pages/TSimulationProgress.h"
#include "results/ResultTables.h"
#include "selection/TFilterManager.h"
#include "views/TPopUp_Control.h"

using namespace Qt::Literals::StringLiterals;

// ---- the run

bool TANAVIGATIONMANAGER::IsAllowedStartSimu() const {
    return gDataManager->IsModifiedSimuInput() || (gMpManager && gMpManager->IsModified()) ||
           gGlobalParam->SimulationCancel || TDatabaseFunctions::CreateAndIsEmptyTempTable(gDatabase->GetZd_Result());
}

bool TANAVIGATIONMANAGER::IsSimulationRunning() const {
    return fGuiPro || fRadEdo || (fSimulationThread && fSimulationThread->IsActive());
}

bool TANAVIGATIONMANAGER::ChangePageResults() {
    if (IsSimulationRunning()) return false;
    if (IsAllowedStartSimu()) {
        if (gFilterManager->FilterCount() <= 0) {
            CreateNoSimuByZeroCount();
            return false;
        }
        StartSimulation();
        return true;
    }
    if (gDataManager->IsModifiedZdResultLimits() || gGlobalParam->fNoResultType) {  // others of them may pass now
        gBroker->SetMessage(msgShowSimulationProgress);
        gGlobalParam->ProgressCountAxisMotorComb = gDatabase->GetZd_SimuExchange()->RecordCount();
        CreateSimuResult();
        return true;
    }
    gDatabase->MasterSourceIsResult();
    CreateResultPage();
    UpdateActiveTab(TNaviType::NtOk);
    ShowPage();
    if (gResultGrid) gResultGrid->Shown();
    return true;
}

void TANAVIGATIONMANAGER::StartSimulation() {
    gGlobalParam->SimuCount = -1;
    gGlobalParam->SimulationCancel = gGlobalParam->StopSimulation = false;
    gDatabase->GetZd_SimuExchange()->EmptyTable();
    if (TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_SimuSnapshot)) gResultStatus_Input->Init();
    gResultStatus_Input->SelectedSystemId = -1;  // the systems get new numbers
    gProgramStatus.IsQueryCount_Int = 0;
    gBroker->SetMessage(msgShowSimulationProgress);
    fGuiPro = std::make_unique<TGuiPro>();
    fGuiPro->CreateGuiProText([this] {
        fGuiPro.reset();
        if (gGlobalParam->StopSimulation) return SimulationEnds(false);
        gUserSelected_Input->SelMpStepsResMotionDiagram = -1;
        gBroker->SetMessage(msgStartSimulation);
    });
}

void TANAVIGATIONMANAGER::StartSimulationThread() {
    fSimulationThread = std::make_shared<TSimulationThread>(TSimulationThread::TRun::Planning);
    fSimulationThread->OnTerminate = [this] { SimuThreadDone(); };
    fSimulationThread->Start();
}

void TANAVIGATIONMANAGER::CancelSimulation() {
    gGlobalParam->SimulationCancel = gGlobalParam->StopSimulation = true;
    if (fSimulationThread && fSimulationThread->IsActive()) TSIMULATION::CancelPlanningSimu();
}

void TANAVIGATIONMANAGER::SimuThreadDone() {
    if (gGlobalParam->SimulationCancel) return SimulationEnds(false);
    const auto simulated = gDatabase->CreateQuery();
    simulated->Query(
        u"SELECT TOP 1 SIMU_ID FROM %1 WHERE RadEdo <> ''"_s.arg(gDatabase->GetZd_SimuExchange()->GetTableName()));
    if (simulated->RecordCount() > 0) return CreateSimuResult();
    SimulationEnds(false);
    gLogging->Error(u"The simulation has answered for none of its systems."_s);
    gDialogs->ShowWarning(u"~Simulation: ~Results =  0"_s + LineBreak + LineBreak +
                          u"~AxisMotorComb = ~ValidSystems1?"_s);
}

void TANAVIGATIONMANAGER::CreateSimuResult() {
    gGlobalParam->TravelTimeToothBeltExists = gGlobalParam->TravelTimeSpindleExists =
        gGlobalParam->TravelTimeDirectDriveExists = false;
    gUserSettings_LimitsSnapshot->TotalTime.Value = gUserSettings_Input->TotalTime.Value;
    gSolutionRequ_LimitsSnapshot->RunUpTime.Value = gSolutionRequ_Input->RunUpTime.Value;
    fRadEdo = std::make_unique<TRadEdo>();
    fRadEdo->LoadRadEdo([this] { ResultsImported(); });
}

void TANAVIGATIONMANAGER::ResultsImported() {
    fRadEdo.reset();
    if (gGlobalParam->SimulationCancel) return SimulationEnds(false);
    EmptyKennArrayTable();
    gResultStatus_Input->SelectedSystemID_Bak = -1;
    gUserSelected_Input->SelMpStepsTorqueSpeedDiagram = (1 << gMotionProfileListMgr.GetStepCount()) - 1;
    SimulationEnds(true);
    ResultNavigation();
}

// Its window goes. Without results the page before stays the active one.
void TANAVIGATIONMANAGER::SimulationEnds(bool aHasResults) {
    gBroker->SetMessage(msgClosePopUp);
    gGlobalParam->ActiveThread = TStatus::SaReady;
    gGlobalParam->StopSimulation = false;
    if (!aHasResults) ReturnToActivePage();
}

void TANAVIGATIONMANAGER::CreateNoSimuByZeroCount() { ReturnToActivePage(); }

// ---- its window

void TANAVIGATIONMANAGER::ShowSimulationProgress() {
    gGlobalParam->ProgressCountSimulation = gGlobalParam->ProgressCountAxisMotorComb = 0;
    gPopUpControl->Open(std::make_unique<TSimulationProgress>());
}

void TANAVIGATIONMANAGER::TimerProgressAction() { gPopUpControl->Update(); }

// ---- its results

// The result filter follows the selection when that has changed.
static void InitResultFilter() {
    const bool isNew = TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_SimuSnapshot) ||
                       gProgramStatus.IsResultFilterInInitialState;
    if (isNew || TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_ApplSnapshot)) {
        gPropertyHandler.UpdateObject(*gProductFilter_Input, *gProductFilter_Res, false);
        gPropertyHandler.UpdateObject(*gProductFilter_Input, *gProductFilter_ApplSnapshot, true);
    }
    gFilterManager->ReadAllResultAxisSizes();
    gFilterManager->ReadAllResultMotorSizes();
    gFilterManager->ReadAllResultGearRatios();
    if (isNew) {
        gProgramStatus.IsResultFilterInInitialState = false;
        gPropertyHandler.UpdateObject(*gProductFilter_Res, *gProductFilter_ResSnapshot, true);
    }
}

void TANAVIGATIONMANAGER::ResultNavigation() {
    const auto explain = [](TResultHintKind aReason) {
        gHelpMessages->CreateHelpMessageResults(aReason, 0);
        gHelpMessageData.CloseWindowHandling = TMsgHandlingType::MhInputValue;
        gBroker->SetMessage(msgShowMessage);
    };
    auto reason = TResultHintKind(gGlobalParam->fNoResultType);
    if (reason != RhNoResult && reason != 0) {
        // Other limits may let them pass: no need to simulate them again.
        gDataManager->BackupSimuInput();
        gMpManager->BackupMpSteps();
    }
    if (reason == RhCycleTime &&
        !IsFloatGreater(gResultStatus_Input->FastestSystem, gUserSettings_Input->TotalTime.Value))
        reason = RhFilterTime;
    if (reason) {
        ReturnToActivePage();
        return explain(reason);
    }

    const auto hasResults = [] {
        InitResultFilter();
        gBroker->SetMessage(msgActivateResultFilter21);
        return gFilterManager->FilterResultCount() > 0;
    };
    const bool isFilterKept = hasResults();
    if (!isFilterKept) {  // the user's own choice leaves none: it gives way
        gProductFilter_Res->IsOptSizesAxis = true;
        gProgramStatus.IsResultFilterInInitialState = true;
        if (!hasResults()) {
            ReturnToActivePage();
            gFilterManager->CheckZeroResult_Simu();  // tells why
            return;
        }
    }
    gCommonInputManager->CreatePartsListHandling();
    gDataManager->BackupSimuInput();
    gMpManager->BackupMpSteps();
    gBroker->SetMessage(msgChangePage);
    gCommonInputManager->SetTravelTime();
    if (!isFilterKept) explain(RhFilterChanged);
}
