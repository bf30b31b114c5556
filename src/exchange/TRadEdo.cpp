#include "exchange/TRadEdo.h"

#include "core/Exceptions.h"
#include "core/TProgramStatus.h"
#include "core/Texts.h"
#include "database/TDatabaseFunctions.h"
#include "exchange/TDocumentDump.h"
#include "exchange/TResultImport.h"
#include "interfaces/IAHelpMessages.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IDialogs.h"
#include "interfaces/IPartslistMgr.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionTask.h"
#include "model/TResultStatus.h"
#include "results/ResultTables.h"
#include "results/TControllerPositionListManager.h"
#include "results/TResultEvaluation.h"
#include "selection/TResultFilter.h"

using namespace Qt::Literals::StringLiterals;

TRadEdo::~TRadEdo() {
    if (!fImport) return;
    fImport->OnTerminate = nullptr;
    fImport->Terminate();
    fImport->WaitFor();
}

static void EmptyResults() {
    gDatabase->GetZd_Result()->EmptyTable();
    gControllerPositionListManager->Reset();
    EmptySystemLists();
}

void TRadEdo::LoadRadEdo(std::function<void()> aDone) {
    TDatabaseFunctions::CreateAndIsEmptyTempTable(gDatabase->GetZd_Result());
    if (const QString sql = gDatabase->GetZDQuery()->GetSql(); !sql.isEmpty()) gProgramStatus.StoreSqlText = sql;
    EmptyResults();
    gGlobalParam->fNoResultType = 0;
    gGlobalParam->ProgressCountCalcResults = 0;
    gGlobalParam->ProgressCountSimulation = 3;
    gDatabase->GetConnection()->TakeDiskError();  // a former one
    fDone = std::move(aDone);
    fImport = std::make_shared<TResultImport>();
    fImport->OnTerminate = [this] { Finish(); };
    fImport->Start();
}

void TRadEdo::Finish() {
    Failure = fImport->Failure();
    try {
        if (Failure.isEmpty() && !gGlobalParam->SimulationCancel) TakeOverResults();
        if (Failure.isEmpty()) Failure = gDatabase->GetConnection()->TakeDiskError();
    } catch (const TAKyrelException& e) { Failure = e.Message(); }
    if (gGlobalParam->SimulationCancel || !Failure.isEmpty()) try {
            EmptyResults();
        } catch (const TAKyrelException& e) { gLogging->Error(e); }  // a full disk; the next run empties them first
    gGlobalParam->ProgressCountSimulation = 4;
    if (const auto done = std::exchange(fDone, nullptr)) done();  // may end this object
}

void TRadEdo::TakeOverResults() {
    FindLimits();
    gControllerPositionListManager->ListControllerPosResult = std::move(fImport->Steps);
    IPartslistMgr& partslistMgr = gCommonInputManager->MaterialsList();
    gGlobalParam->RejectedSystems = fImport->Rejected;
    for (const int system : fImport->TooFarAway) partslistMgr.DistanceToCenterOfMassList() += QString::number(system);
    for (const int system : fImport->WithoutOrderCode)
        partslistMgr.UndefinedOrdercodeList() += QString::number(system) + u"=2"_s;  // the motor's
    TResultEvaluation::EvaluateImportedResults();
}

void TRadEdo::FindLimits() {
    TResultStatus& status = *gResultStatus_Input;
    const bool isExpert = gMotionTask_Input->IsKind({TApplicationType::AtExpert});
    const double requiredLife = gMotionTask_Input->ServiceLifeDisplaceCircBalls.Value;
    status.FastestSystem = 1e6;
    status.MaxServiceDisplace = status.TotalTravelTime = status.TotalPauseTime = 0;
    status.ControllerPositionCount = 0;
    auto step = fImport->Steps.cbegin();
    for (const auto& system : fImport->Accepted) {
        status.ControllerPositionCount = int(system.Steps);
        status.TotalPauseTime = system.PauseTime;
        status.TotalTravelTime = system.PlanningTime - system.PauseTime;
        status.FastestSystem = std::min(status.FastestSystem, status.TotalTravelTime);
        if (isExpert) continue;  // sees the system whatever its time and life
        bool isFastEnough = true;
        for (int i = 0; i < int(system.Steps) && isFastEnough; ++i) {
            isFastEnough = TResultFilter::FilterTravelTimeMpStep(i, step[i].PlanningTime - step[i].PauseTime);
        }
        step += std::ptrdiff_t(system.Steps);
        if (isFastEnough) isFastEnough = TResultFilter::FilterTimeLimitResult(system.PlanningTime);
        if (!isFastEnough) {
            status.TimeDeleteList += QString::number(system.SystemId);
        } else if (system.ScrewLife != 0 && system.ScrewLife < requiredLife) {
            status.ServiceDisplaceDelList += QString::number(system.SystemId);
            status.MaxServiceDisplace = std::max(status.MaxServiceDisplace, system.ScrewLife);
        }
    }
}

void TRadEdo::TellUser() const {
    constexpr int shown = 10;
    QStringList lines;
    for (const auto& system : fImport->Damaged) {
        if (lines.size() == shown) {
            lines += u"… (%1)"_s.arg(fImport->Damaged.size());
            break;
        }
        lines += u"~System %1: %2"_s.arg(system.SystemId).arg(system.Text);
    }
    if (!lines.isEmpty()) gDialogs->ShowWarning(u"~SimulationResult"_s + LineBreak + LineBreak + lines.join(LineBreak));
    if (!fImport->ExpertDocument.isEmpty()) gHelpMessages->CreateHelpMsgForExpertResult(fImport->ExpertDocument);
}

void TRadEdo::CreateGuiPro_RadEdo(bool aGuiPro, bool aRadEdo) {
    ITable_Intf& exchange = *gDatabase->GetZd_SimuExchange();
    if (exchange.RecordCount() == 0) return gLogging->Error(u"No records found in ZD_SimuExchange."_s);
    for (const auto& [isWanted, kind, column] : {std::tuple(aGuiPro, TDocumentDump::GuiPro, u"GuiPro"_s),
                                                 std::tuple(aRadEdo, TDocumentDump::RadEdo, u"RadEdo"_s)}) {
        if (!isWanted) continue;
        TDocumentDump dump(kind, gDatabase->GetLocaluserPath());
        for (exchange.First(); !exchange.GetEof(); exchange.Next())
            dump.Add(exchange.Field_Get(column).GetAsString().toUtf8());
        if (!dump.Commit()) gLogging->Error(column);
    }
}
