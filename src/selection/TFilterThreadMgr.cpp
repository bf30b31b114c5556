#include "selection/TFilterThreadMgr.h"

#include <QCursor>
#include <QGuiApplication>
#include <QScopedValueRollback>

#include "database/IADSDatabase.h"
#include "selection/TFilterThread.h"

// Time for the next input of a burst to arrive.
constexpr std::chrono::milliseconds SupersessionWait{50};

TFilterThreadMgr::~TFilterThreadMgr() {
    TerminateThreads(FtAllKinds);
    for (const auto& thread : fInterrupted)
        if (const auto running = thread.lock()) running->WaitFor();
}

void TFilterThreadMgr::FilterQueryThread(TFilterType aKind, std::function<void(const TAskDatabase&)> aWork,
                                         std::function<void(bool aIsComplete)> aDone) {
    Interrupt(aKind);
    if (aKind == FtTrafficLightAxes) Interrupt(FtZeroResult);  // a new count needs another explanation

    // What follows from another answer needn't wait again: the input has been at rest since.
    const auto thread = std::make_shared<TFilterThread>(*gDatabase, std::move(aWork),
                                                        fIsContinuing ? std::chrono::milliseconds{} : SupersessionWait);
    thread->OnTerminate = [this, aKind, done = std::move(aDone)] {
        const auto ended = fThreads.extract(aKind).mapped();
        const QScopedValueRollback isContinuing(fIsContinuing, true);
        done(ended->IsComplete());
        UpdateCursor();
    };
    fThreads[aKind] = thread;
    thread->Start();
    UpdateCursor();
}

void TFilterThreadMgr::TerminateThreads(TFilterType aKind) {
    if (aKind == FtAllKinds)
        while (!fThreads.empty()) Interrupt(fThreads.begin()->first);
    else
        Interrupt(aKind);
    UpdateCursor();
}

void TFilterThreadMgr::Interrupt(TFilterType aKind) {
    const auto found = fThreads.find(aKind);
    if (found == fThreads.end()) return;
    found->second->OnTerminate = nullptr;
    found->second->Interrupt();
    std::erase_if(fInterrupted, [](const auto& aThread) { return aThread.expired(); });
    fInterrupted.push_back(found->second);
    fThreads.erase(found);
}

void TFilterThreadMgr::UpdateCursor() {
    if (fIsCursorBusy == !fThreads.empty()) return;
    fIsCursorBusy = !fIsCursorBusy;
    if (fIsCursorBusy)
        QGuiApplication::setOverrideCursor(Qt::BusyCursor);
    else
        QGuiApplication::restoreOverrideCursor();
}
