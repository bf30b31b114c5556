// From a changed input to the new counts of axes and combinations, for 50 random inputs, on the normal catalogue (1) and
// on a million combinations (28). "held": the longest time in ms for which the GUI thread could not answer.
#include <benchmark/benchmark.h>

#include <QApplication>
#include <random>

#include "database/IADSDatabase.h"
#include "selection/SelectionFixture.h"

class TBenchWorld : public SelectionFixture {
public:
    explicit TBenchWorld(TApplicationType aKind) : SelectionFixture(aKind) {}

    void Connect(int64_t aScale) {
        gDatabase->SetConnectPath(QStringLiteral(CATALOGUES "%1/Tables/zd.add").arg(aScale));
        gFilterManager = std::make_unique<TFilterManager>();
        ReadFamilies();
    }

    void ChangeInput() {
        const auto any = [this](auto... aValues) {
            const std::common_type_t<decltype(aValues)...> values[] = {aValues...};
            return values[fRandom() % sizeof...(aValues)];
        };
        TMotionTask& task = *gMotionTask_Input;
        TProductFilter_Input& filter = *gProductFilter_Input;
        task.AssemblyPosAxial.Value = any(0.0, 0.0, std::atan(1) * 2, std::atan(1));
        filter.ProductStateRb = any(4, 4, 36);
        filter.MotorTechnology = any(27, 27, 1, 2, 8);
        if (task.ApplicationType == TApplicationType::AtRot) {
            task.MassMomOfInertiaMax.Value = any(0.0005, 0.005, 0.05, 0.5) * Factor();
            task.ExternalTorqueMaxAbs.Value = any(0.0, 0.5, 2.0) * Factor();
            return;
        }
        task.MovedMassMax.Value = any(0.5, 2.0, 10.0, 60.0) * Factor();
        task.UsableLength.Value = any(0.05, 0.2, 0.5, 2.0) * Factor();
        task.ExternalForceMaxAbs.Value = any(0.0, 0.0, 100.0, 1000.0) * Factor();
        filter.AxisConstruction = any(2, 2, 4);
        filter.IsGuideAllowed = any(true, true, false);
    }

    // Seconds until the page is told to show the new counts
    double Run(double& aHeld) {
        QElapsedTimer timer, held;
        timer.start();
        Messages.clear();
        aHeld = 0;
        const auto hold = [&](auto aWork) {
            held.start();
            aWork();
            aHeld = std::max(aHeld, held.nsecsElapsed() / 1e6);
        };
        hold([] {
            if (gMotionTask_Input->ApplicationType == TApplicationType::AtRot)
                gFilterManager->Selection().CreateFilterDiagnosis(FtPossibleAcceleration, false);
            gBroker->SetMessage(msgRunMinMaxFilter);
            gBroker->SetMessage(msgRunFilterDiagnosis);
        });
        while (!Messages.contains(msgUpdatePage)) {
            hold([] { QCoreApplication::processEvents(); });
            std::this_thread::sleep_for(std::chrono::microseconds(100));
        }
        return timer.nsecsElapsed() / 1e9;
    }

private:
    void TestBody() override {}
    double Factor() { return std::uniform_real_distribution(0.7, 1.4)(fRandom); }
    std::mt19937 fRandom{1};
};

static std::unique_ptr<TBenchWorld> gWorld;

static void NewCounts(benchmark::State& aState, TApplicationType aKind) {
    static std::pair<TApplicationType, int64_t> connected;
    if (const std::pair wanted(aKind, aState.range(0)); !gWorld || connected != wanted) {
        gWorld.reset();
        gWorld = std::make_unique<TBenchWorld>(aKind);
        gWorld->Connect(aState.range(0));
        connected = wanted;
        double held = 0;
        gWorld->Run(held);  // as when the page opens
    }
    for (auto _ : aState) {
        gWorld->ChangeInput();
        double held = 0;
        aState.SetIterationTime(gWorld->Run(held));
        aState.counters["held"] = held;
        aState.counters["systems"] = gFilterManager->Selection().SystemFilterCount;
    }
}

int main(int aCount, char** aArguments) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(aCount, aArguments);
    for (const auto& [name, kind] : {std::pair{"linear", TApplicationType::AtLin}, {"rotary", TApplicationType::AtRot}})
        benchmark::RegisterBenchmark(name, NewCounts, kind)
            ->Arg(1)
            ->Arg(28)
            ->Iterations(1)
            ->Repetitions(50)
            ->UseManualTime()
            ->Unit(benchmark::kMillisecond)
            ->ReportAggregatesOnly()
            ->ComputeStatistics("max", [](const std::vector<double>& aValues) {
                return *std::max_element(aValues.begin(), aValues.end());
            });
    benchmark::Initialize(&aCount, aArguments);
    benchmark::RunSpecifiedBenchmarks();
    gWorld.reset();
}
