#include "TWorkers.h"

#include <algorithm>

#include "ResultDocument.h"
#include "Simulation.h"
#include "SystemInput.h"

namespace {

// Every system gets a document and a code, whatever is wrong with it.
void SimulateRow(TSystemRow& aRow, TProducts& aProducts) {
    const auto reject = [&](qint64 aId, int aCode) {
        aRow.Document = WriteRejectedDocument(int(aId), aCode);
        aRow.Code = aCode;
    };
    TSystemInput input;
    try {
        input = ReadSystemInput(aRow.Document);
    } catch (const std::exception&) { return reject(aRow.Id, InputNotReadable); }
    try {
        if (const auto components = aProducts.Find(input)) {
            const TSimulationResult result = Simulate(input, *components);
            aRow.Document = WriteResultDocument(input, result);
            aRow.Code = result.Code;
            return;
        }
    } catch (const std::exception&) {}
    reject(input.Id, ProductDataMissing);
}

}  // namespace

TWorkers::TWorkers(const std::string& aProductFile) {
    // one core for the thread that stores, one for the program's windows
    const unsigned count = std::max(5u, std::thread::hardware_concurrency()) - 2;
    for (unsigned i = 0; i < count; ++i) {
        TProducts& products = fProducts.emplace_back(aProductFile);
        fThreads.emplace_back([this, &products](std::stop_token aStop) { Work(aStop, products); });
    }
}

void TWorkers::Add(TSystemRow aInput) {
    {
        const std::lock_guard lock(fMutex);
        fInputs.push_back(std::move(aInput));
    }
    fHasInput.notify_one();
}

std::vector<TSystemRow> TWorkers::TakeResults() {
    std::unique_lock lock(fMutex);
    fHasResult.wait(lock, [this] { return !fResults.empty(); });
    return std::exchange(fResults, {});
}

void TWorkers::Work(std::stop_token aStop, TProducts& aProducts) {
    for (;;) {
        TSystemRow row;
        {
            std::unique_lock lock(fMutex);
            if (!fHasInput.wait(lock, aStop, [this] { return !fInputs.empty(); }) || aStop.stop_requested()) return;
            row = std::move(fInputs.front());
            fInputs.pop_front();
        }
        SimulateRow(row, aProducts);
        const std::lock_guard lock(fMutex);
        fResults.push_back(std::move(row));
        fHasResult.notify_one();
    }
}
