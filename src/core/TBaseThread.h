#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include "core/ILogging.h"

class TBaseThread : public std::enable_shared_from_this<TBaseThread> {  // always held by std::shared_ptr
public:
    explicit TBaseThread(std::shared_ptr<ILogging> aLogging);
    virtual ~TBaseThread();
    void Start();                       // DoInit on the caller's thread, then DoExecute on the worker
    void Terminate();                   // asks it to end, doesn't wait
    void WaitFor();                     // joins; allowed only when the worker never waits for the GUI thread
    bool Terminated() const;            // the worker looks at it between its steps
    bool IsActive() const;              // from Start on until the completion has run
    std::function<void()> OnTerminate;  // completion: GUI thread, queued, once; clear it to drop the result
protected:
    virtual void DoInit() {}
    virtual void DoExecute() {}
    // after OnTerminate; logs "Thread exception: " + text when the worker ended with one
    virtual void DoTerminated();
    std::shared_ptr<ILogging> fLogging;
    std::mutex fCriticalSection;
};
