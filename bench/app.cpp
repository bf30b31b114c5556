// What the user waits for in the window: its start, counts after an input, scrolling, another size, reports, its end.
// "processor": of all threads, as others may be busy too.
#include <QElapsedTimer>
#include <QFileInfo>
#include <QProcess>
#include <QScrollBar>
#include <cstdio>
#include <cstdlib>
#include <ctime>

#include "app/TLinearProgram.h"
#include "controls/Look.h"
#include "controls/TResizeBroker.h"
#include "controls/TVantoGrid.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "exchange/TSimulationThread.h"
#include "interfaces/IAContextHelp.h"
#include "interfaces/IReport.h"
#include "interfaces/IVelmora.h"
#include "model/TMotionProfileListMgr.h"
#include "motion/TMpManager.h"
#include "reports/ReportActions.h"
#include "results/ResultTables.h"
#include "views/MainPages.h"
#include "views/ResultFrames.h"

namespace {

class TWindow : public TLinearProgram {
public:
    void Report() {  // all documents about 40 steps
        constexpr int steps = 40;
        for (int i = gMotionProfileListMgr.GetStepCount(); i < steps; ++i) {
            gMpManager->AppendMpStep(nullptr, TMotionTableType::mtMpDetail);
            gMpManager->UpdateMpTableFieldSi(i, TMotionProfileGridColumns::MpColStroke, i % 2 == 0 ? 0.5 : 0);
        }
        EnableMainPage(PgResults);
        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgResults));
        EXPECT_TRUE(WaitFor([] { return ActivePageId() == PgResults && IsResultAvailable(); }));
        Hints();
        gProgramStatus.PrintDocumentation = (1 << int(TDocuType::DtResultList)) - 1;
        Measure("report of 40 steps", [] { EXPECT_TRUE(BuildReport()); });
        const QString pdf = Installation.InstallPath() + "r.pdf";
        Measure("its PDF", [&] { gVelmora->GetReport().StartPDFExport(pdf, false); });
        std::printf("%.1f MB\n", double(QFileInfo(pdf).size()) / 1e6);
        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgSystemParameter));
    }
    void TestBody() override {
        EXPECT_TRUE(WaitForCount() && WaitFor([] { return !Page().LabelHintsContents.Text().contains("---"); }));
        const QString first = Page().LabelHintsContents.Text();
        Measure("counts after an input", [&] {
            Enter(Page().EdMaxMovedMass, "60");
            EXPECT_TRUE(WaitFor([&] { return Page().LabelHintsContents.Text() != first; }));
        });
        Measure("another zoom", [] {
            gResizeBroker.SetMessage(1.3);
            QCoreApplication::processEvents();
        });
        Scroll();
        Report();
        Enter(Page().EdMaxMovedMass, "20");
        Measure("end while it counts", [&] { End(); });
        StartAnew();
        Run();
        Start();
        QTest::mouseClick(&dynamic_cast<TFrameApplicationSelection&>(*gMainFrame).rbLinearDrives, Qt::LeftButton);
        EXPECT_TRUE(WaitForCount());
        EnableMainPage(PgResults);
        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgResults));
        EXPECT_TRUE(WaitFor([] { return TSimulationThread::IsRunning(); }));
        Measure("end while it simulates", [&] { End(); });
    }

private:
    template<class T>
    static void Measure(const char* aPart, T aWork) {
        QElapsedTimer time;
        time.start();
        const clock_t before = std::clock();
        aWork();
        const clock_t processor = std::clock() - before;
        std::printf("%-24s %5lld ms, processor %5.0f ms\n", aPart, time.elapsed(), processor * 1e3 / CLOCKS_PER_SEC);
    }
    void StartAnew() const {  // as a process of its own, which ends when its window stands
        QElapsedTimer time;
        time.start();
        EXPECT_EQ(QProcess::execute(QCoreApplication::applicationFilePath(), {Installation.InstallPath()}), 0);
        std::printf("%-24s %5lld ms\n", "start to the window", time.elapsed());
    }
    void End() {
        Window->close();
        Window.reset();
    }
    static void Hints() {  // as when the mouse moves over the results
        const auto& page = dynamic_cast<TFrameMainLinearResult&>(*gMainFrame);
        const std::initializer_list<const TVantoControl*> controls{&page.edMaxMovedMass, &page.imgWarningSignHints,
                                                                   &page.edRepetitionAccuracy, nullptr};
        Measure("100 hints of the results", [&] {
            for (int i = 0; i < 25; ++i)
                for (const auto* control : controls) {
                    gContextHelp->ManageHelp(control);
                    QCoreApplication::processEvents();
                }
        });
    }
    static void Scroll() {
        QWidget page;
        TVantoGrid grid("grid", page, {0, 0, 800, 500});
        grid.SetColWidths(QList<int>(14, 60));
        grid.SetRowCount(10001);
        for (int row = 1; row <= 10000; ++row)
            for (int col = 0; col < 14; ++col)
                grid.SetCellObject(col, row, {.Text = "Toothed belt", .ProzBar = col > 9, .ProzValue = 0.7});
        page.resize(800, 500);
        page.show();
        QCoreApplication::processEvents();
        Measure("100 steps of a long list", [&] {
            for (int i = 1; i <= 100; ++i) {
                grid.verticalScrollBar()->setValue(grid.verticalScrollBar()->maximum() * i / 100);
                QCoreApplication::processEvents();
            }
        });
    }
};

}  // namespace

int main(int aCount, char** aArguments) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QApplication application(aCount, aArguments);
    if (aCount > 1) {
        SetApplicationLook();
        RegisterModelClasses();
        TApplicationMain window(TCommandLine({}), QString::fromLocal8Bit(aArguments[1]));
        std::_Exit(window.Start() && WaitFor([] { return gMainFrame && gMainFrame->isVisible(); }) ? 0 : 1);
    }
    TWindow().TestBody();
}
