#pragma once

#include <condition_variable>

#include "core/TBaseThread.h"
#include "selection/IFilterThreadMgr.h"

class IADSDatabase;

// Does the work of one request.
class TFilterThread : public TBaseThread {
public:
    TFilterThread(IADSDatabase& aDatabase, std::function<void(const TAskDatabase&)> aWork,
                  std::chrono::milliseconds aWait);
    void Interrupt();                                // ends it within a moment, also a running query
    bool IsComplete() const { return fIsComplete; }  // neither interrupted nor failed

protected:
    void DoExecute() override;

private:
    IADSDatabase& fDatabase;
    const std::function<void(const TAskDatabase&)> fWork;
    const std::chrono::milliseconds fWait;  // before the first query, for a newer request to arrive
    std::condition_variable fInterrupted;
    IQuery_Intf* fQuery = nullptr;  // while it can be interrupted
    bool fIsComplete = false;
};
