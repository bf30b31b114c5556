// Writes all documents about five drives as PDF, in English with US units and in German: papers [folder].
// Look at them after every change of a document, a text or a unit.
#include <QAction>
#include <QDir>
#include <functional>

#include "app/TLinearProgram.h"
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IReport.h"
#include "interfaces/IVelmora.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TResultStatus.h"
#include "model/TUserSettingsMgr.h"
#include "partslist/TPartslistMgr.h"
#include "reports/ReportActions.h"
#include "results/ResultTables.h"
#include "selection/TExpertProductSelection.h"
#include "views/MainPages.h"

using namespace Qt::Literals::StringLiterals;

namespace {

class TPapers : public TLinearProgram {
public:
    explicit TPapers(const QString& aFolder) : fFolder(aFolder) { fFolder.mkpath(u"."_s); }
    void TestBody() override {
        Enter(Page().EdMaxMovedMass, "12");
        gMotionTask_Input->MassDistanceYAxis.Value = 0.1;
        Simulate(PgResults);
        Compare(3);
        Write("linear", [] { return Number(u"ZYL_NR_ALLOCELK"_s) > 0; });

        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgSystemParameter));
        constexpr int packages = 16;
        for (auto* filter : {gProductFilter_Input.get(), gProductFilter_Res.get()}) {
            filter->ProductStateRb = filter->ProductStateCbSpecialRange = 0;
            filter->ProductStateCbJqx = packages;
        }
        Enter(Page().EdMaxMovedMass, "2");
        Simulate(PgResults);
        Write("package", [] { return true; });

        gBroker->SetMessage(msgSelectMainTab, 0);
        Choose(&TFrameApplicationSelection::rbRotaryDrives);
        Simulate(PgResults);
        Write("rotary", [] { return Number(u"ZYL_NR_ALLOCELK"_s) > 0; });
        Write("motor", [] { return Number(u"ZYL_NR_ALLOCELK"_s) <= 0; });
    }
    void Expert() {
        Run({u"APP=EXPERT"_s});
        Start();
        Window->findChild<QAction*>(u"menuItemExpertTool"_s)->trigger();
        EnableMainPage(PgExpertFilter);
        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgExpertFilter));
        for (int i = 0; i < 9; ++i) {  // the first of each list
            const auto list = TExpertProductSelection::ReadLists()[i];
            if (gExpertInput_Input.get()->*list.Choice == u"-1")
                TExpertProductSelection::Choose(list.Choice, list.Entries.value(0).Value);
        }
        Simulate(PgExpertResults);
        Write("expert", [] { return true; });
    }

private:
    static int Number(const QString& aColumn) { return gDatabase->GetZd_Result()->Field_Get(aColumn).GetAsInteger(); }
    void Simulate(int aPage) {
        if (aPage == PgResults) WaitForCount();
        gPartsList->Reset();  // of the drive before
        EnableMainPage(aPage);
        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(aPage));
        if (!QTest::qWaitFor([] { return gPartsList->Count() > 0; }, 30000))
            qFatal("no result: %s", qUtf8Printable(Shown.join(u'|')));
    }
    static void Compare(int aSystems) {
        IQuery_Intf& results = *gDatabase->GetResultQuery();
        results.First();
        for (int i = 0; i < aSystems; ++i, results.Next())
            MarkForComparison(results.Field_Get(u"SystemId"_s).GetAsString());
    }
    // Of the first system that is wanted.
    void Write(const char* aDrive, const std::function<bool()>& aIsWanted) {
        IQuery_Intf& results = *gDatabase->GetResultQuery();
        for (results.First();; results.Next()) {
            if (results.GetEof()) qFatal("no result for %s", aDrive);
            gResultStatus_Input->SelectedSystemId = results.Field_Get(u"SystemId"_s).GetAsInteger();
            LocateSelectedSystemResult();
            if (aIsWanted()) break;
        }
        gCommonInputManager->CreatePartsListHandling();
        const int lists = 1 << int(TDocuType::DtResultList) | 1 << int(TDocuType::DtResultCompare);
        const int others = (1 << int(TDocuType::DtNone)) - 1 - lists;
        for (const auto& [language, units] :
             {std::pair{u"ENGB"_s, TUnitOfMeasure::USA}, {u"DE"_s, TUnitOfMeasure::SI}}) {
            int index = 0;
            while (gUserSettingsMgr->ReadLanguageCodeFromTable(index) != language) ++index;
            gUserSettingsMgr->SetLanguageCode(index);
            gUserSettingsMgr->UpdateSelUnitOfMeasure(int(units), 1);
            for (const auto& [documents, ending] : {std::pair{others, u""_s}, {lists, u"-results"_s}}) {
                gProgramStatus.PrintDocumentation = documents;
                BuildReport();
                const QString name =
                    fFolder.filePath(u"%1-%2%3.pdf"_s.arg(QLatin1StringView(aDrive), language, ending));
                if (gVelmora->GetReport().StartPDFExport(name, false).isEmpty())
                    qFatal("%s", qUtf8Printable(Shown.last()));
            }
        }
    }

    QDir fFolder;
};

}  // namespace

int main(int aCount, char** aArguments) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QApplication application(aCount, aArguments);
    SetNumberLocale(QLocale::German);
    const QString folder = application.arguments().value(1, QStringLiteral(PAPERS_FOLDER));
    TPapers(folder).Expert();
    TPapers(folder).TestBody();
}
