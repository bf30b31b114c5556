#include <QAction>
#include <QDir>
#include <QHash>
#include <map>
#include <random>
#include "TLinearProgram.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "views/DialogFrames.h"
#include "views/FilterFrames.h"
#include "views/MainPages.h"

using namespace Qt::Literals::StringLiterals;

// Whatever was opened, changed and simulated before: the answers depend on the inputs alone.
class Orders : public TLinearProgram {
protected:
    Orders() { ConfirmMessages(); }

    static void WaitFor(bool (*aIsDone)()) { ASSERT_TRUE(::WaitFor(aIsDone)); }
    static void WaitForCounts() {  // the busy cursor stays until the last one
        WaitFor([] {
            return gProgramStatus.FilterThreadTimerStatus == TStatus::SaFinished &&
                   !QGuiApplication::overrideCursor() && !gDialogFrame;
        });
    }
    void Choose(const char* aMenuItem) { Window->findChild<QAction*>(QLatin1StringView(aMenuItem))->trigger(); }
    static void GoTo(int aPage) { gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(aPage)); }
    static void Click(TRbCbButtonList& aList, int aItem) {
        auto* item = aList.GetItem(aItem);
        QTest::mouseClick(item, Qt::LeftButton, {}, QPoint(8, item->height() / 2));
    }

    // ---- a project: a file, or "" for a new one, and what is changed in it

    using TProject = QStringList;
    static constexpr std::pair<const char*, void (*)()> cChanges[] = {
        {"35 kg", [] { Enter(Page().EdMaxMovedMass, "35"); }},
        {"2 kg", [] { Enter(Page().EdMaxMovedMass, "2"); }},
        {"900 mm", [] { Enter(Page().edUsableLength, "900"); }},
        {"150 N", [] { Enter(Page().EdExternalForceMax, "150"); }},
        {"up", [] { Click(Page().Position.rbAssemblyPosAxialSelection, 1); }},
        {"level", [] { Click(Page().Position.rbAssemblyPosAxialSelection, 0); }},
        {"screws", [] { Click(Page().Technology.cbAxisTechnology, 1); }},
        {"cantilever", [] { Click(Page().rbAxisConstructionType, 1); }},
        {"guide", [] { Click(Page().clbWithGuide, 0); }},
        {"with brake",
         [] {
             EnableMainPage(PgFilter);
             GoTo(PgFilter);
             constexpr int motor = 1;
             dynamic_cast<TFrameMainFilter&>(*gMainFrame).TabGuiFilter.SetTabIndex(motor);
             Click(dynamic_cast<TFrameSelFilterMotor&>(*gSubFrame).rbBrake, 1);
             GoTo(PgSystemParameter);
         }},
    };
    static void Change(const QString& aName) {
        for (const auto& [name, change] : cChanges)
            if (aName == QLatin1StringView(name)) change();
    }
    void Begin(const QString& aFile) {
        File = aFile;
        if (!aFile.isEmpty()) return Choose("MenuItemFileOpen");
        Choose("MenuItemFileNew");
        QTest::mouseClick(&dynamic_cast<TFrameApplicationSelection&>(*gMainFrame).rbLinearDrives, Qt::LeftButton);
    }
    void SaveAs(const QString& aFile) {
        File = aFile;
        Choose("MenuItemFileSaveAs");
    }

    static QString Answers() {
        EnableMainPage(PgResults);
        GoTo(PgResults);
        WaitFor([] { return !gNavigationManager->Simulation.IsRunning() && !gDialogFrame; });
        QByteArray list;
        int results = 0;
        IQuery_Intf& systems = *gDatabase->GetResultQuery();
        for (systems.First(); ActivePageId() == PgResults && !systems.GetEof(); systems.Next(), ++results)
            for (const char* column : {"ZYL_NR_ALLOCELK", "MOT_NR_ALLOCELK", "GTR_NR_ALLOCELK", "CTRL_NR_ALLOCELK",
                                       "Voltage_", "CTL_MODE_", "TravelTime"})
                list += systems.Field_Get(QLatin1StringView(column)).GetAsString().toUtf8() + ' ';
        GoTo(PgSystemParameter);
        WaitForCounts();
        constexpr int uncounted = 600;  // more are not told apart
        return u"%1 axes, %2 systems, %3 results, list %4"_s.arg(gFilterManager->Selection().ActuatorFilterCount)
            .arg(qMin(gFilterManager->Selection().SystemFilterCount, uncounted))
            .arg(results)
            .arg(qChecksum(list));
    }
    QString AnswersOfAFreshProgram(const TProject& aProject) {
        Run();
        Start();
        Begin(aProject.first());
        WaitForCounts();
        for (const QString& change : aProject.mid(1)) {
            Change(change);
            WaitForCounts();
        }
        return Answers();
    }

    const QString fFolder = QDir::cleanPath(Installation.InstallPath() + u".."_s) + u'/';
};

TEST_F(Orders, DontChangeTheAnswers) {
    QStringList files{QString()};
    for (const TProject& project :
         {TProject{"up", "150 N"}, {"900 mm", "screws"}, {"cantilever", "2 kg"}, {"guide"}, {"with brake", "35 kg"}}) {
        Begin({});
        for (const QString& change : project) Change(change);
        WaitForCounts();
        files += fFolder + u"%1.xpd"_s.arg(files.size());
        SaveAs(files.last());
    }

    std::mt19937 random{20240229};
    const auto any = [&](int aCount) { return int(random() % unsigned(aCount)); };
    TProject project{QString()};
    std::map<TProject, QString> answers;
    Begin({});
    for (int step = 0; step < 24; ++step) {
        const int kind = any(10);
        if (kind < 3) {
            project = {files[any(int(files.size()))]};
            Begin(project.first());
        } else if (kind == 3) {  // the same inputs
            SaveAs(fFolder + u"same.xpd"_s);
            Begin(File);
        } else if (project.size() < 5) {
            const char* change = cChanges[any(int(std::size(cChanges)))].first;
            project += QString::fromLatin1(change);
            Change(project.last());
        }
        if (any(2)) WaitForCounts();
        if (any(3)) continue;
        const QString found = Answers();
        const auto& known = answers.try_emplace(project, found).first->second;
        EXPECT_EQ(found, known) << qPrintable(project.join(u", "_s));
    }
    for (const auto& [inputs, found] : answers)
        EXPECT_EQ(found, AnswersOfAFreshProgram(inputs)) << qPrintable(inputs.join(u", "_s));
}
