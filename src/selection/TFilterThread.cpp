#include "selection/TFilterThread.h"

#include <QScopeGuard>

#include "database/IADSDatabase.h"

TFilterThread::TFilterThread(IADSDatabase& aDatabase, std::function<void(const TAskDatabase&)> aWork,
                             std::chrono::milliseconds aWait)
    : TBaseThread(gLogging), fDatabase(aDatabase), fWork(std::move(aWork)), fWait(aWait) {}

void TFilterThread::Interrupt() {
    const std::lock_guard lock(fCriticalSection);
    Terminate();
    if (fQuery) fQuery->Cancel();
    fInterrupted.notify_all();
}

void TFilterThread::DoExecute() {
    const auto begin = std::chrono::steady_clock::now() + fWait;
    const auto query = fDatabase.CreateQuery();
    const auto publish = [this](IQuery_Intf* aQuery) {
        const std::lock_guard lock(fCriticalSection);
        fQuery = aQuery;
    };
    publish(query.get());
    const auto withdraw = qScopeGuard([&] { publish(nullptr); });
    bool isAnswering = true;
    fWork([&](const QString& aStatement) {  // is composed while a newer request may arrive
        {
            std::unique_lock lock(fCriticalSection);
            fInterrupted.wait_until(lock, begin, [this] { return Terminated(); });
        }
        isAnswering = isAnswering && !Terminated() && query->Query(aStatement);
        return isAnswering ? TFilterResult(*query) : TFilterResult();
    });
    fIsComplete = isAnswering && !Terminated();
}
