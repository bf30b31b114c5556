#include "core/TBaseThread.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QThread>
#include <future>

#include "core/Exceptions.h"
#include "core/TProgramStatus.h"

namespace {

struct TTestLog : ILogging {
    void Initialize(const QString&, const QString&) override {}
    void Write(TLevel, const QString& aText) override { Lines += aText; }
    void WriteToConsole(const QString&) override {}
    void WriteToTemp(const QString&, const QString&) override {}
    QStringList Lines;
};

struct TTestThread : TBaseThread {
    TTestThread(std::shared_ptr<ILogging> aLogging, std::function<void(TTestThread&)> aWork)
        : TBaseThread(std::move(aLogging)), Work(std::move(aWork)) {}
    ~TTestThread() override { DestroyedOn = QThread::currentThreadId(); }
    void DoInit() override { InitOn = QThread::currentThreadId(); }
    void DoExecute() override { Work(*this); }
    std::function<void(TTestThread&)> Work;
    Qt::HANDLE InitOn = nullptr;
    static inline Qt::HANDLE DestroyedOn = nullptr;
};

void ProcessEventsWhile(const std::function<bool()>& aCondition) {
    while (aCondition()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

}  // namespace

TEST(Thread, CompletionFollowsOnTheGuiThreadAlsoAfterAnException) {
    const auto log = std::make_shared<TTestLog>();
    const auto thread = std::make_shared<TTestThread>(log, [](TTestThread& aThread) {
        EXPECT_NE(QThread::currentThreadId(), aThread.InitOn);
        throw TSystem_Exception(QStringLiteral("größer als erlaubt"));
    });
    int completions = 0;
    thread->OnTerminate = [&] {
        ++completions;
        EXPECT_EQ(QThread::currentThreadId(), thread->InitOn);
        EXPECT_TRUE(thread->IsActive());
        EXPECT_TRUE(log->Lines.isEmpty());
    };
    thread->Start();
    EXPECT_TRUE(thread->IsActive());
    ProcessEventsWhile([&] { return thread->IsActive(); });
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(log->Lines, QStringList("Thread exception: größer als erlaubt"));
}

TEST(Thread, TerminateRightAfterStartEndsIt) {
    const auto thread = std::make_shared<TTestThread>(nullptr, [](TTestThread& aThread) {
        while (!aThread.Terminated()) QThread::msleep(1);
    });
    bool isDone = false;
    thread->OnTerminate = [&] { isDone = true; };
    thread->Start();
    thread->Terminate();
    thread->WaitFor();
    EXPECT_FALSE(isDone);
    ProcessEventsWhile([&] { return thread->IsActive(); });
    EXPECT_TRUE(isDone);
}

TEST(Thread, LivesUntilItsCompletionWhenTheOwnerHasGone) {
    std::promise<void> ownerHasGone;
    auto thread = std::make_shared<TTestThread>(
        nullptr, [gone = ownerHasGone.get_future().share()](TTestThread&) { gone.wait(); });
    bool isDone = false;
    thread->OnTerminate = [&] { isDone = true; };
    thread->Start();
    TTestThread::DestroyedOn = nullptr;
    const std::weak_ptr<TTestThread> watch = thread;
    thread.reset();
    EXPECT_FALSE(watch.expired());
    ownerHasGone.set_value();
    ProcessEventsWhile([&] { return !watch.expired(); });
    EXPECT_TRUE(isDone);
    EXPECT_EQ(TTestThread::DestroyedOn, QThread::currentThreadId());
}

TEST(Logging, DeveloperMessageIsLoggedAndShownOnTheGuiThread) {
    const auto log = std::make_shared<TTestLog>();
    QStringList shown;
    gLogging = log;
    gShowDeveloperMessage = [&, gui = QThread::currentThreadId()](const QString& aText) {
        EXPECT_EQ(QThread::currentThreadId(), gui);
        shown += aText;
    };
    DeveloperMessage("users don't see this");
    gProgramStatus.TestModus = true;
    std::thread([] { DeveloperMessage("doubtful"); }).join();
    QCoreApplication::processEvents();
    gProgramStatus.TestModus = false;
    gShowDeveloperMessage = nullptr;
    gLogging.reset();
    EXPECT_EQ(log->Lines, QStringList({"users don't see this", "doubtful"}));
    EXPECT_EQ(shown, QStringList("doubtful"));
}
