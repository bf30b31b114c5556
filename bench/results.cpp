// What the user waits for on the result page, with some 6,000 and 28,000 systems of the whole catalogue: the list opens,
// scrolls and is sorted, rows are clicked. "held": the longest time for which the window could not answer, as processor
// time: others may be busy too.
#include <QElapsedTimer>
#include <QFile>
#include <QScrollBar>
#include <cstdio>

#include "app/TLinearProgram.h"
#include "controls/TVantoGrid.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "database/IADSDatabase.h"
#include "model/TProductFilter_Input.h"
#include "model/TUserSettings.h"
#include "results/ResultTables.h"
#include "selection/TResultFilter.h"
#include "views/MainPages.h"
#include "views/ResultFrames.h"

namespace {

class TResultPages : public TLinearProgram {
public:
    TResultPages()
        : TLinearProgram(&TFrameApplicationSelection::rbLinearDrives, TTestInstallation::TCatalogue::Whole) {}
    void TestBody() override {
        Enter(Page().edUsableLength, "500");
        Enter(Page().EdMaxMovedMass, "10");
        EXPECT_TRUE(WaitForCount());
        EnableMainPage(PgResults);
        GoTo(PgResults);
        EXPECT_TRUE(WaitFor([] { return ActivePageId() == PgResults && IsResultAvailable(); }));
        gProductFilter_Res->IsOptSizesAxis = false;
        gProductFilter_Res->AxisSize = gFilterManager->Results().AllResultAxisSizes;
        for (const int systems : {6000, 28546}) {
            Multiply(systems);
            Open();
            Use();
        }
    }

private:
    static TVantoGrid& Grid() { return dynamic_cast<TResultFrame&>(*gMainFrame).VantoResultGrid; }
    static double Memory() {  // MB
        QFile status(QStringLiteral("/proc/self/status"));
        status.open(QIODevice::ReadOnly);
        const QByteArray text = status.readAll();
        return text.mid(text.indexOf("VmRSS:") + 6).trimmed().split(' ')[0].toDouble() / 1024;
    }
    template<class T>
    static void Measure(const char* aPart, T aWork) {
        const double memory = Memory();
        const auto processorTime = [] {  // ms, of this thread
            timespec time;
            clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
        };
        QElapsedTimer time;
        double last = processorTime(), held = 0;
        const auto tick = [&] {
            const double now = processorTime();
            held = std::max(held, now - std::exchange(last, now));
        };
        QTimer ticks;
        ticks.callOnTimeout(tick);
        ticks.start(1);
        time.start();
        aWork();
        tick();
        std::printf("%-28s %8.1f ms, held %6.1f ms, memory %+.1f MB\n", aPart, time.nsecsElapsed() / 1e6, held,
                    Memory() - memory);
    }
    static void GoTo(int aPage) {
        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(aPage));
        QCoreApplication::processEvents();
    }

    // The simulated systems again and again, as if the catalogue had so many.
    static void Multiply(int aSystems) {
        const QString table = gDatabase->GetZd_SimuExchange()->GetTableName();
        const auto query = gDatabase->CreateQuery();
        for (int count = gDatabase->GetZd_SimuExchange()->RecordCount(); count < aSystems; count *= 2)
            query->Execute(
                "INSERT INTO " + table +
                    " (SIMU_ID, GuiPro, RadEdo, CancelFlag) SELECT SIMU_ID + ?, GuiPro, RadEdo, CancelFlag FROM " +
                    table + " WHERE SIMU_ID <= ?",
                {count, aSystems - count});
        GoTo(PgSystemParameter);
        gUserSettings_Input->TotalTime.Value += 1;  // other limits need another import, not another simulation
    }
    static void Open() {
        std::printf("\n");
        Measure("import and open the list", [] {
            GoTo(PgResults);
            EXPECT_TRUE(WaitFor([] { return ActivePageId() == PgResults; }));
            QCoreApplication::processEvents();
        });
        std::printf("%d results\n", Grid().RowCount() - 1);
        GoTo(PgProjectData);
        Measure("open it again", [] { GoTo(PgResults); });
    }
    static void Use() {
        const auto click = [](int aCol, int aRow) {
            QTest::mouseClick(Grid().viewport(), Qt::LeftButton, {}, Grid().CellRect(aCol, aRow).center());
            QCoreApplication::processEvents();
        };
        Measure("20 clicks on rows", [&] {
            for (int i = 0; i < 20; ++i) click(5, Grid().TopRow() + (i % 2 ? 1 : 3));
        });
        Measure("sort by another column", [&] { click(6, 0); });
        Measure("filter them again", [] {
            bool isRead = false;
            const auto read = gBroker->Actions[msgReadResultGrid];
            gBroker->Actions[msgReadResultGrid] = [&](auto& a) {
                read(a);
                isRead = true;
            };
            gBroker->SetMessage(msgActivateResultFilter21);
            EXPECT_TRUE(WaitFor([&] { return isRead; }));
            gBroker->Actions[msgReadResultGrid] = read;
        });
        Measure("100 steps of scrolling", [] {
            for (int i = 1; i <= 100; ++i) {
                Grid().verticalScrollBar()->setValue(Grid().verticalScrollBar()->maximum() * i / 100);
                QCoreApplication::processEvents();
            }
        });
    }
};

}  // namespace

int main(int aCount, char** aArguments) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QApplication application(aCount, aArguments);
    TResultPages().TestBody();
}
