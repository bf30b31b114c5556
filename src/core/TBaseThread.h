#pragma once

#include "core/ILogging.h"

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>

// Base of all worker threads, always held by std::shared_ptr. Once started it keeps itself alive until its completion
// has run on the GUI thread. At shutdown: clear OnTerminate and Terminate all threads, then WaitFor each.
class TBaseThread : public std::enable_shared_from_this<TBaseThread> {
public:
    explicit TBaseThread(std::shared_ptr<ILogging> aLogging);
    virtual ~TBaseThread();
    void Start();                                      // DoInit on the caller's thread, then DoExecute on the worker
    void Terminate() { fIsTerminated = true; }         // asks it to end, doesn't wait
    void WaitFor();                                    // only when the worker never waits for the GUI thread
    bool Terminated() const { return fIsTerminated; }  // the worker looks at it between its steps
    bool IsActive() const { return fIsActive; }        // from Start on until OnTerminate has run
    std::function<void()> OnTerminate;  // completion: GUI thread, queued, once; clear it to drop the result

protected:
    virtual void DoInit() {}
    virtual void DoExecute() {}
    virtual void DoTerminated();  // on the GUI thread after OnTerminate; logs the exception that ended the worker
    std::shared_ptr<ILogging> fLogging;
    std::mutex fCriticalSection;
    QString fException;  // its text, empty when the worker ended as it should

private:
    void Execute();
    void Complete();
    std::thread fThread;
    std::atomic_bool fIsTerminated = false, fIsActive = false;
};
