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
    void FilterQueryThread(TFilterType aKind, const QStringList& aStatements, TReadFilterResults aRead,
                           std::function<void()> aDone) override;
    void TerminateThreads(TFilterType aKind) override;
};
