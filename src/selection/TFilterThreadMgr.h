#pragma once

#include <map>
#include <memory>
#include <vector>

#include "selection/IFilterThreadMgr.h"

class TFilterThread;

// Release it before the database: its end waits for the threads.
class TFilterThreadMgr : public IFilterThreadMgr {
public:
    ~TFilterThreadMgr() override;
    void FilterQueryThread(TFilterType aKind, std::function<void(const TAskDatabase&)> aWork,
                           std::function<void(bool aIsComplete)> aDone) override;
    void TerminateThreads(TFilterType aKind) override;

private:
    void Interrupt(TFilterType aKind);
    void UpdateCursor();

    std::map<TFilterType, std::shared_ptr<TFilterThread>> fThreads;  // whose answer is awaited
    std::vector<std::weak_ptr<TFilterThread>> fInterrupted;          // may not have ended yet
    bool fIsContinuing = false;                                      // a completion runs
    bool fIsCursorBusy = false;
};
