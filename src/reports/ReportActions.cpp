#include "reports/ReportActions.h"

#include <QScopeGuard>
#include "core/Exceptions.h"
#include "core/ILogging.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "exchange/TSIMULATION.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IDialogs.h"
#include "interfaces/IPartslistMgr.h"
#include "interfaces/IVelmora.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "partslist/TBillOfMaterials.h"
#include "reports/TAReportDataManager.h"
#include "reports/TReportProgress.h"
#include "reports/TReports.h"
#include "reports/TSendMail.h"
#include "results/ResultTables.h"
#include "results/ResultTexts.h"
#include "views/DialogFrames.h"

using namespace Qt::Literals::StringLiterals;
using enum TDocuType;

bool HasPrintableResults() { return IsResultAvailable() && gNavigationManager->HasValidResults(); }

bool DocuType_IsValid(TDocuType aType) {
    if (IVelmora::DocuSpecTypes().contains(aType)) return aType != DtMotionProfile || IsActiveMpDetail();
    if (!HasPrintableResults() || gCommonInputManager->MaterialsList().InvalidOrderCode()) return false;
    if (IsRotary() && IVelmora::DocuDetailsTypes().contains(aType)) return false;
    const auto axis = gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis);
    switch (aType) {
        case DtDiagramSteps:
            return HasSeveralMpSteps();
        case DtMPDetailsAxis:
            return axis != nullptr;
        case DtMPDetailsGuide:
            return axis && axis->IsWithBallBearing() && gDataManager->IsWithGuideCalculation();
        case DtMPDetailsMotor:
            return gPartsList->ItemFromPartslist(TPartsListComponent::PcMotor) != nullptr;
        case DtResultCompare:
            return !IsRotary() && ResultCompare_Count() >= 2;
        default:
            return true;
    }
}

static auto* Dialog() { return dynamic_cast<TFramePrintDialog*>(gDialogFrame.data()); }

static void ShowProgress(int aStep, int aCount) {
    auto* dialog = Dialog();
    if (!dialog) return;
    dialog->lbDiagramsDetails.show();
    dialog->ProgressBarDiagrams.show();
    dialog->ProgressBarDiagrams.SetMaxPos(aCount);
    dialog->ProgressBarDiagrams.SetPosition(aStep);
    dialog->repaint();
}

bool BuildReport() {
    TReportProgress progress;
    gVelmora->SetIsCreatingReport(true);
    gDatabase->GetReportConnection()->BeginUpdate();
    const auto finish = qScopeGuard([] {
        gDatabase->GetReportConnection()->EndUpdate();
        gVelmora->SetIsCreatingReport(false);
        if (auto* dialog = Dialog()) {
            dialog->lbDiagramsDetails.hide();
            dialog->ProgressBarDiagrams.hide();
        }
    });
    IReport& report = gVelmora->GetReport();
    report.Prepare();
    const auto manager = TAReportDataManager::CreateReportDataManager(report.GetReport());
    if (!manager) {
        gDialogs->ShowInformation(u"~msgNoPrintPageSelected"_s);
        return false;
    }
    if (!TAReportDataManager::ClearTables()) return false;
    manager->Progress = ShowProgress;
    manager->ListProgress = [&](qsizetype aDone, qsizetype aCount) { progress.Show(aDone, 2 * aCount); };

    QList<TDocuType> documents;
    for (int kind = 0; kind < int(DtNone); ++kind)
        if ((gProgramStatus.PrintDocumentation >> kind) & 1 && DocuType_IsValid(TDocuType(kind)))
            documents += TDocuType(kind);
    const auto isOfResults = [](TDocuType a) { return IVelmora::DocuResultTypes().contains(a); };
    if (std::ranges::any_of(documents, isOfResults)) documents.removeIf(std::not_fn(isOfResults));  // they stand alone
    if (HasPrintableResults()) {
        gDatabase->MasterSourceIsResult();
        LocateSelectedSystemResult();
        if (documents.contains(DtMotorDiagram)) gSimulation->StartMotorDiagram()();
    }
    try {
        manager->WriteZD_CoverSheet();  // heads every page
        for (const TDocuType kind : documents) manager->Write(kind);
        manager->WriteZD_GeneralData();
        report.LayOut([&](qsizetype aDone, qsizetype aCount) { progress.Show(aCount + aDone, 2 * aCount); });
        return true;
    } catch (const TReportProgress::TStopped&) { return false; }
}

// ---- commands of the print dialog

static void PrintReportPreview() {
    const int specification = 7;
    if (!HasPrintableResults() && !(gProgramStatus.PrintDocumentation & specification))
        return gDialogs->ShowInformation(
            u"~SimulationResult = 0\r\n~Selected ~Documentation (~exclusively): ~Results\r\n\r\n~Select: '~enquiry'"_s);
    if (BuildReport()) gVelmora->GetReport().StartPreview();
}

static void PrintReport() {
    if (BuildReport()) gVelmora->GetReport().StartPrint();
}

static QString SaveReportToFile(bool aShow) {  // empty: nothing was written
    const QString name = TReports::AskReportFileName();
    return !name.isEmpty() && BuildReport() ? gVelmora->GetReport().StartPDFExport(name, aShow) : QString();
}

static void FileSaveReport() { SaveReportToFile(true); }

static void SendMail() {
    if (const QString name = SaveReportToFile(false); !name.isEmpty()) TSendMail::DisplayMail(name);
}

// Clicks that the user makes meanwhile must not start a second run.
template<auto Do>
static void Command(const TMessage&) {
    const QPointer dialog = Dialog();
    const QPointer focus = dialog ? dialog->window()->focusWidget() : nullptr;
    if (dialog) dialog->setEnabled(false);
    const auto finish = qScopeGuard([=] {
        if (!dialog) return;
        QTimer::singleShot(0, dialog, [=] {
            dialog->setEnabled(true);
            if (focus) focus->setFocus();
        });
    });
    try {
        Do();
    } catch (const TAKyrelException& e) {
        gLogging->Error(e);
        gDialogs->ShowWarning(e.Message());
    }
}

void AddReportActions() {
    gBroker->Actions.insert({
        {msgSetPrintDocumentation, [](auto& a) { gProgramStatus.PrintDocumentation = a.Whole(); }},
        {msgPrintPreview, Command<PrintReportPreview>},
        {msgPrint, Command<PrintReport>},
        {msgSaveReportFile, Command<FileSaveReport>},
        {msgSendMail, Command<SendMail>},
    });
}
