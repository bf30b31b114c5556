#include "core/TBaseThread.h"

#include "core/Exceptions.h"

#include <QCoreApplication>
#include <QScopeGuard>

TBaseThread::TBaseThread(std::shared_ptr<ILogging> aLogging) : fLogging(std::move(aLogging)) {}

TBaseThread::~TBaseThread() {
    // The worker itself holds the last reference only when the application object went before the completion was queued.
    if (fThread.get_id() == std::this_thread::get_id())
        fThread.detach();
    else
        WaitFor();
}

void TBaseThread::Start() {
    Require(!fIsActive, QStringLiteral("thread started twice"));
    DoInit();
    fThread = std::thread([self = shared_from_this()]() mutable {
        self->Execute();
        // The completion takes over the reference, so that the object never goes on its own thread.
        QMetaObject::invokeMethod(
            qApp, [self = std::move(self)] { self->Complete(); }, Qt::QueuedConnection);
    });
    fIsActive = true;
}

void TBaseThread::WaitFor() {
    if (fThread.joinable()) fThread.join();
}

void TBaseThread::Execute() {
    try {
        DoExecute();
    } catch (const std::exception& exception) { fException = QString::fromUtf8(exception.what()); } catch (...) {
        fException = QStringLiteral("unknown exception");
    }
}

void TBaseThread::Complete() {
    WaitFor();
    {
        const auto inactive = qScopeGuard([this] { fIsActive = false; });
        if (const auto completion = std::exchange(OnTerminate, nullptr)) completion();
    }
    DoTerminated();
}

void TBaseThread::DoTerminated() {
    if (fLogging && !fException.isEmpty()) fLogging->Error("Thread exception: " + fException);
}
