// A planning run as the program does it, some 28,000 systems: write the inputs, simulate, import the results.
#include <sys/resource.h>

#include <QApplication>
#include <QElapsedTimer>
#include <cstdio>

#include "exchange/TExchangeWorld.h"

namespace {

double ProcessorTime() {
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    const auto seconds = [](const timeval& aTime) { return double(aTime.tv_sec) + double(aTime.tv_usec) / 1e6; };
    return seconds(usage.ru_utime) + seconds(usage.ru_stime);
}

class TPlanningRun : public TExchangeWorld {
public:
    void TestBody() override {
        for (const double target : {0.05, 0.02, 0.0}) AddStep(target, 0.5);
        gMotionTask_Input->UsableLength.Value = 0.05;
        Select("1 = 1", " CROSS JOIN (SELECT NUMMER_GTRDAT FROM GTRDAT LIMIT 7)");
        Measure("write inputs", WriteInput);
        Measure("simulate", Simulate);
        Measure("import", Import);
        std::printf("%d results\n", gDatabase->GetZd_Result()->RecordCount());

        const auto thread = std::make_shared<TSimulationThread>(TSimulationThread::TRun::Planning);
        TRadEdo import;
        MeasureCancel(
            "simulation", gGlobalParam->SimuCount, [] { gSimulation->CancelPlanningSimu(); },
            [&](auto aDone) {
                thread->OnTerminate = aDone;
                thread->Start();
            });
        MeasureCancel(
            "import", gGlobalParam->ProgressCountCalcResults, [] { gGlobalParam->SimulationCancel = true; },
            [&](auto aDone) { import.LoadRadEdo(aDone); });
        QElapsedTimer time;
        time.start();
        gDatabase->GetZd_SimuExchange()->EmptyTable();
        std::printf("the next run begins after %lld ms\n", time.elapsed());
    }

private:
    // In the middle of the work.
    static void MeasureCancel(const char* aPart, const std::atomic<int>& aProgress, void (*aCancel)(),
                              const std::function<void(std::function<void()>)>& aStart) {
        QElapsedTimer time;
        Wait([&](auto aDone) {
            aStart(aDone);
            ASSERT_TRUE(QTest::qWaitFor([&] { return aProgress > 5000; }, 60000));
            time.start();
            aCancel();
        });
        std::printf("cancel of the %s takes effect after %lld ms\n", aPart, time.elapsed());
    }
    static void Measure(const char* aPart, void (*aWork)()) {
        QElapsedTimer time;
        const double before = ProcessorTime();
        qint64 last = 0, held = 0;  // ms for which windows could not answer
        const auto tick = [&] { held = std::max(held, time.elapsed() - std::exchange(last, time.elapsed())); };
        QTimer ticks;
        ticks.callOnTimeout(tick);
        ticks.start(1);
        time.start();
        aWork();
        tick();
        const double seconds = double(time.elapsed()) / 1000, processor = ProcessorTime() - before;
        const int systems = gDatabase->GetZd_SimuExchange()->RecordCount();
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        std::printf(
            "%-13s %d systems in %5.2f s, %6.0f a second, %.3f ms processor time each, memory up to %ld MB,"
            " windows held up to %lld ms\n",
            aPart, systems, seconds, systems / seconds, processor * 1000 / systems, usage.ru_maxrss / 1024, held);
    }
};

}  // namespace

int main(int aCount, char** aArguments) {
    const QApplication application(aCount, aArguments);
    TPlanningRun().TestBody();
}
