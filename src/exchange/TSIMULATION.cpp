#include "exchange/TSIMULATION.h"

#include <QScopeGuard>

#include "core/Exceptions.h"
#include "core/Files.h"
#include "core/ILogging.h"
#include "database/TDatabaseFunctions.h"
#include "model/TApplicationData.h"
#include "model/TGLOBALPARAM.h"
#include "model/TResultStatus.h"
#include "results/ResultTables.h"

using namespace Qt::Literals::StringLiterals;

TSIMULATION::~TSIMULATION() { fLibrary.unload(); }

void TSIMULATION::LoadSimulationLibrary(const QString& aFolder) {
    fLibrary.setFileName(JoinPath(aFolder, u"VARNESK"_s));
    if (!fLibrary.load()) {
        gLogging->Error(fLibrary.errorString());
        throw TAKyrelException(u"ZdCallSimu, Open: Could not open DLL VARNESK.dll"_s);
    }
    fRun = fLibrary.resolve("VRNKRUNP");
    fSave = fLibrary.resolve("VRNKSAVE");
}

QString TSIMULATION::Text(const char* aFunction) {
    const auto text = reinterpret_cast<const char* (*)()>(fLibrary.resolve(aFunction));
    return text ? QString::fromUtf8(text()) : QString();
}

// Texts are zero-terminated UTF-8.
using TRun = void (*)(const char* aTablesFolder, const char* aDictionary, const char* aExchangeTable,
                      const char* aTargetTable, const char* aTimeStamp, int aSystemId, const char* aMode,
                      void (*aProgress)(int));

std::function<void()> TSIMULATION::Call(const QString& aExchangeTable, const QString& aTargetTable, int aSystemId,
                                        const char* aMode, void (*aProgress)(int)) {
    if (!fRun || !fSave) return [] {};
    return [=, run = reinterpret_cast<TRun>(fRun), folder = gDatabase->GetTablesPath().toUtf8(),
            exchange = aExchangeTable.toUtf8(), target = aTargetTable.toUtf8(),
            timeStamp = QByteArray::number(TApplicationData::TimeStamp())] {
        run(folder.constData(), "zd.add", exchange.constData(), target.constData(), timeStamp.constData(), aSystemId,
            aMode, aProgress);
    };
}

static std::atomic<bool> IsCancelling = false;

// On the thread of the call, which has just stored some results. Touches nothing but the counters.
static void SimuProgressCallback(int aNumber) {
    auto& count = gGlobalParam->SimuCount;
    count = count == -1 ? 1 : aNumber;
    IsCancelling.wait(true);  // the library would hardly leave the table to anyone else
}

std::function<void()> TSIMULATION::StartPlanningSimu() {
    EmptyKennArrayTable();
    ITable_Intf& exchange = *gDatabase->GetZd_SimuExchange();
    gGlobalParam->SimuCount = -1;
    gGlobalParam->ProgressCountAxisMotorComb = exchange.RecordCount();
    return [call = Call(exchange.GetTableName(), exchange.GetTableName(), 0, "optimisation", SimuProgressCallback)] {
        call();
        gGlobalParam->ProgressCountSimulation = 2;
    };
}

std::function<void()> TSIMULATION::StartMotorDiagram() {
    int& system = gResultStatus_Input->SelectedSystemId;
    system = qMax(system, 1);
    if (IsMotorDiagramAvailable()) return [] {};
    return Call(gDatabase->GetZd_SimuExchange()->GetTableName(), gDatabase->GetZD_KennArray()->GetTableName(), system,
                "characteristicfunction", [](int) {});
}

QByteArray TSIMULATION::Simulate(const QString& aInput) {
    const QString table = u"SimuTrial"_s;
    const auto query = gDatabase->CreateQuery();
    query->Execute(
        u"CREATE TABLE %1 AS SELECT 1 AS SIMU_ID, ? AS GuiPro, 0 AS CancelFlag, '' AS RadEdo, 0 AS iMessage"_s.arg(
            table),
        {aInput});
    Call(table, table, 0, "optimisation", [](int) {})();
    query->Query(u"SELECT RadEdo FROM "_s + table);
    const QByteArray result = query->Field_Get(u"RadEdo"_s).GetAsString().toUtf8();
    query->Execute(u"DROP TABLE "_s + table);
    return result;
}

bool TSIMULATION::IsMotorDiagramAvailable() {
    ITable_Intf& curves = *gDatabase->GetZD_KennArray();
    curves.Close();
    if (curves.RecordCount() == 0) return false;
    curves.Filter(TDatabaseFunctions::MotorDiagramFilterStr(QString::number(gResultStatus_Input->SelectedSystemId)));
    const bool isStored = !curves.Field_Get(u"KennlinienArray"_s, {}).GetAsString().isEmpty();
    curves.Filter_Reset();
    return isStored;
}

// The library looks at the flag of each system before it takes it; these are the ones that it takes next. To mark all
// of a large run would take longer than the user wants to wait.
void TSIMULATION::CancelPlanningSimu() {
    constexpr int readAhead = 500;
    IsCancelling = true;
    const auto goOn = qScopeGuard([] {
        IsCancelling = false;
        IsCancelling.notify_all();
    });
    const int done = qMax(0, gGlobalParam->SimuCount.load());
    gDatabase->CreateQuery()->Execute(
        u"UPDATE %1 SET CancelFlag = 1 WHERE SIMU_ID = 1 OR SIMU_ID BETWEEN ? AND ?"_s.arg(
            gDatabase->GetZd_SimuExchange()->GetTableName()),
        {done, done + readAhead});
}
