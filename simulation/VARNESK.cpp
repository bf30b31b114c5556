#include <QtGlobal>
#include <cstdint>
#include <string>

#include "CharacteristicCurve.h"
#include "SystemInput.h"
#include "TDriveSystem.h"
#include "TWorkers.h"

namespace {

using TProgress = void (*)(std::int32_t);

std::string gFailure;  // that ended the last call

constexpr int BatchSize = 16;  // rows in one transaction: short enough for the program to set its cancel flag between
constexpr int LargestQueue = 8 * BatchSize;

TSqliteFile OpenRunFile(const std::string& aFolder, const char* aTimeStamp) {
    TSqliteFile file(aFolder + "ZD_Run" + aTimeStamp + ".adt", TSqliteFile::ReadWrite);
    file.Execute("PRAGMA synchronous = OFF");  // the run file is worthless after a crash
    file.Execute("PRAGMA journal_mode = WAL");
    return file;
}

// Simulates every row of the exchange table. This thread reads and stores, the workers calculate.
void SimulateAll(TSqliteFile& aRun, const std::string& aTable, const std::string& aProductFile, TProgress aProgress) {
    aProgress(1);
    TSqliteQuery next = aRun.Prepare("SELECT SIMU_ID, GuiPro, CancelFlag FROM " + aTable +
                                     " WHERE SIMU_ID > ?1 ORDER BY SIMU_ID LIMIT ?2");
    TSqliteQuery store = aRun.Prepare("UPDATE " + aTable + " SET RadEdo = ?1, iMessage = ?2 WHERE SIMU_ID = ?3");
    TWorkers workers(aProductFile);
    qint64 last = 0;
    int started = 0, stored = 0;
    bool isEnd = false;
    for (;;) {
        while (!isEnd && started - stored <= LargestQueue - BatchSize) {
            int count = 0;
            for (next.Bind(1, last).Bind(2, BatchSize); next.Step(); ++count) {
                if (next.Integer(2) != 0) return;  // cancelled
                last = next.Integer(0);
                workers.Add({last, next.Text(1)});
            }
            started += count;
            isEnd = count < BatchSize;
        }
        if (stored == started) return;
        const std::vector<TSystemRow> results = workers.TakeResults();
        for (size_t i = 0; i < results.size();) {
            aRun.Execute("BEGIN IMMEDIATE");
            for (const size_t end = std::min(results.size(), i + BatchSize); i < end; ++i, ++stored)
                store.Bind(1, results[i].Document).Bind(2, results[i].Code).Bind(3, results[i].Id).Step();
            aRun.Execute("COMMIT");
            aProgress(stored);
        }
    }
}

void StoreCurve(TSqliteFile& aRun, const std::string& aExchangeTable, const std::string& aCurveTable,
                const std::string& aProductFile, int aSystem) {
    TSqliteQuery row = aRun.Prepare("SELECT GuiPro FROM " + aExchangeTable + " WHERE SIMU_ID = ?1");
    if (!row.Bind(1, aSystem).Step()) return;
    const TSystemInput input = ReadSystemInput(row.Text(0));
    row.Reset();
    const auto components = TProducts(aProductFile).Find(input);
    if (!components || !TDriveSystem(input, *components).IsComplete()) return;
    const QByteArray curve = CharacteristicCurve(input, *components);
    aRun.Prepare("INSERT INTO " + aCurveTable +
                 " (Id, Simu_Id, KennlinienArrayType, KennlinienArrayFelder, KennlinienArray)"
                 " SELECT COALESCE(MAX(Id), 0) + 1, ?1, 'KennlinienArrayMotorkennlinie', ?2, ?3 FROM " +
                 aCurveTable)
        .Bind(1, aSystem)
        .Bind(2, CurveFields)
        .Bind(3, curve)
        .Step();
}

}  // namespace

extern "C" {

Q_DECL_EXPORT void VRNKRUNP(const char* aTablesFolder, const char* aDictionary, const char* aExchangeTable,
                            const char* aTargetTable, const char* aTimeStamp, std::int32_t aSystemId, const char* aMode,
                            TProgress aProgress) {
    gFailure.clear();
    try {
        std::string folder = aTablesFolder;
        if (!folder.empty() && folder.back() != '/' && folder.back() != '\\') folder += '/';
        TSqliteFile run = OpenRunFile(folder, aTimeStamp);
        if (aMode == std::string("optimisation"))
            SimulateAll(run, Quoted(aExchangeTable), folder + aDictionary, aProgress);
        else if (aMode == std::string("characteristicfunction"))
            StoreCurve(run, Quoted(aExchangeTable), Quoted(aTargetTable), folder + aDictionary, aSystemId);
    } catch (const std::exception& e) { gFailure = e.what(); } catch (...) {
        gFailure = "unknown exception";  // nothing may leave the library
    }
}

// Why the last call has ended early, so that systems are left without a document; "": it hasn't.
Q_DECL_EXPORT const char* VRNKFAIL() { return gFailure.c_str(); }

// "1.0.0": results of another version may differ.
Q_DECL_EXPORT const char* VRNKVERS() { return SIMULATION_VERSION; }

// Part of the interface, never needed.
Q_DECL_EXPORT void VRNKSAVE() {}
}
