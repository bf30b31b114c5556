// The motion diagram with 200 steps: on the screen, under the mouse, for a report.
#include <QApplication>
#include <QElapsedTimer>
#include <QTest>
#include <cstdio>

#include "diagrams/TMotionDiagram.h"
#include "model/TUserSettingsMgr.h"
#include "results/TResultsWorld.h"

namespace {

class TManySteps : public TResultsWorld {
public:
    void TestBody() override {
        gUserSettingsMgr = std::make_unique<TUserSettingsMgr>();
        gUserSettingsMgr->Initialize(gLogging);
        TMotionDiagram diagram;
        for (int i = 0; i < 200; ++i) {
            const double from = i % 2 ? 0.8 : 0, to = 0.8 - from;
            diagram.PlotData.Steps.push_back({i * 1.2, (i + 1) * 1.2, from, {to - from, 1.5, 5.707, 5.707, 1498}});
        }
        diagram.EnableMouse();
        diagram.org = {0, 0, 710, 385};
        diagram.show();
        for (const double zoom : {1.8, 1.0}) {
            diagram.SetZoomfactor(zoom);
            std::printf("%d x %d\n", diagram.width(), diagram.height());
            Measure("draw", [&](int) { diagram.DrawDiagram(false); });
            Measure("move the mouse", [&](int i) { QTest::mouseMove(&diagram, QPoint(200 + i, 150)); });
        }
        Measure("drawing for a report", [&](int) { diagram.ToDrawing(); });
        gUserSettingsMgr.reset();
    }

private:
    static void Measure(const char* aPart, const std::function<void(int)>& aWork) {
        constexpr int count = 20;
        QElapsedTimer time;
        time.start();
        for (int i = 0; i < count; ++i) aWork(i);
        std::printf("  %s: %.1f ms\n", aPart, double(time.elapsed()) / count);
    }
};

}  // namespace

int main(int aCount, char** aArguments) {
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    const QApplication application(aCount, aArguments);
    TManySteps().TestBody();
}
