#include <QRegularExpression>
#include <numbers>

#include "SameValues.h"
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "interfaces/IReport.h"
#include "interfaces/IVelmora.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TUserSettingsMgr.h"
#include "partslist/TBillOfMaterials.h"
#include "reports/ReportActions.h"
#include "reports/TReportData.h"
#include "reports/TReportLayout.h"
#include "results/ResultTables.h"
#include "results/ResultTexts.h"
#include "views/MainPages.h"

using namespace Qt::Literals::StringLiterals;

// Projects as engineers have saved them, from opening to the printed pages.
class SavedProjects : public TLinearProgram {
protected:
    static void Choose(int aLanguage, TUnitOfMeasure aUnits) {
        gUserSettingsMgr->SetLanguageCode(aLanguage);
        gUserSettingsMgr->UpdateSelUnitOfMeasure(int(aUnits), 1);
        gBroker->SetMessage(msgUpdateScaleUnits);
        gBroker->SetMessage(msgUpdatePage);
    }
    // All documents that can be printed; what their pages say.
    static QStringList Print(TReportData& aData) {
        gProgramStatus.PrintDocumentation = 0;
        for (int kind = 0; kind < int(TDocuType::DtResultList); ++kind)  // result lists stand alone
            if (DocuType_IsValid(TDocuType(kind))) gProgramStatus.PrintDocumentation |= 1 << kind;
        EXPECT_TRUE(BuildReport());
        aData = TReportData::Read(*gDatabase);
        const TReportTemplate layout(gDatabase->GetInstallPath() + u"Reports/Vantoreport.xml"_s);
        QStringList texts;
        for (const auto& page : TReportLayout(layout, aData, gVelmora->GetReport().GetReport(), {}).LayOut().Pages)
            for (const auto& item : page.Items)
                if (item.What == TReportItem::Text) texts += item.Whole();
        return texts;
    }
};

// Number of a printed value: "0.281 m/s".
static double Value(const QString& aText) { return StrToFloatAnySep(aText.section(u' ', 0, 0)); }

// The printed steps against the way they have to make. A jerk makes them longer than this, but not much.
static void CheckSteps(const TReportData& aData) {
    const auto value = [&](int aRow, const char* aColumn) {
        return Value(aData.Text(u"ZD_DiagramSteps"_s, aRow, QLatin1StringView(aColumn)));
    };
    const double speedUnit = IsRotary() ? std::numbers::pi / 30 : 1;  // 1/min or m/s
    double total = 0;
    for (int i = 0; i < aData.Rows(u"ZD_DiagramSteps"_s); ++i) {
        const double speed = value(i, "Speed") * speedUnit, time = value(i, "TravelTime");
        const double shortest =
            std::abs(gMotionProfileListMgr.getMpStepSI(i).Delta) / speed + speed / value(i, "Acceleration");
        EXPECT_GT(time, shortest * 0.99 - 0.001) << "step " << i + 1;
        EXPECT_LT(time, shortest * 1.1 + 0.001) << "step " << i + 1;
        EXPECT_NEAR(value(i, "TotalTime"), time + value(i, "PauseTime"), 0.0011) << "step " << i + 1;
        total += value(i, "TotalTime");
    }
    const double printed = Value(aData.Text(u"ZD_Proposal"_s, 0, u"TotalTime"_s));
    EXPECT_NEAR(total > 0 ? printed : 0, total, 0.004);
}

TEST_F(SavedProjects, ReachThePrintedPage) {
    const struct {
        const char* Name;
        QStringList Metric, Imperial;  // what must be there, worked out by hand
    } projects[] = {
        // 6 kg, 100 mm beside the guide: 5.886 Nm at rest
        {"linear-vertical.xpd", {"6 kg", "400 mm", "-5.89"}, {"13.228 lb", "15.748 in", "-52.1"}},
        {"linear-belt.xpd", {"5 kg", "800 mm", "30 N"}, {"11.023 lb", "31.496 in", "6.744 lbf"}},
        // a steel disc, 150 mm wide and 10 mm thick: m = 7800 π r² h, J = m r² / 2
        {"rotary-table.xpd", {"1.378 kg", "38.767 kgcm²"}, {"3.039 lb", "13.247 lb in²"}},
        {"rotary-run-up.xpd", {"120 1/min", "20 kgcm²"}, {"120 1/min", "6.834 lb in²"}},
        {"expert.xpd", {"0.5 kg", "500 mm"}, {"1.102 lb", "19.685 in"}},
    };
    // Missing values and texts without translation; "(~19.7 in)" is a rounded length.
    static const QRegularExpression fault(u"~[A-Za-z]|-9999|999\\.999|\\bnan\\b|\\binf\\b|%\\d"_s);
    for (const auto& project : projects) {
        SCOPED_TRACE(project.Name);
        Run({QStringLiteral(PROJECTS) + QLatin1StringView(project.Name)});
        Window->Start();
        ASSERT_TRUE(
            WaitFor([] { return gMainFrame && !dynamic_cast<TFrameApplicationSelection*>(gMainFrame.data()); }));
        const bool isExpert = gMotionTask_Input->IsKind({TApplicationType::AtExpert});
        ASSERT_TRUE(isExpert || WaitForCount()) << "no system left";
        ASSERT_TRUE(Simulate(isExpert ? PgExpertResults : PgResults));
        for (const bool isEnglish : {false, true})
            for (const auto units : {TUnitOfMeasure::SI, TUnitOfMeasure::USA}) {
                SCOPED_TRACE(isEnglish ? "English" : "German");
                Choose(isEnglish, units);
                TReportData data;
                const QStringList texts = Print(data);
                EXPECT_EQ(texts.filter(fault).join(u'|'), QString());
                EXPECT_TRUE(texts.contains(isEnglish ? u"Parts list"_s : u"Stückliste"_s));
                for (QString text : units == TUnitOfMeasure::SI ? project.Metric : project.Imperial)
                    EXPECT_TRUE(texts.contains(text.replace(u"."_s, NumberLocale().decimalPoint())))
                        << qPrintable(text);
                for (int i = 0; i < gPartsList->Count(); ++i)
                    for (const char* column : {"PartNumber", "Quantity", "UnitOfQty", "OrderCode", "Designation"})
                        EXPECT_NE(data.Text(u"ZD_PartsList"_s, i, QLatin1StringView(column)), QString()) << column;
                for (const char* column : {"MotorOrderCode", "ControlOrdercode", "MotorTechnology", "Temperature",
                                           "LoadMotor", IsRotary() ? "AssemblyPosAxial" : "AssemblyPosAxialForAcc"})
                    EXPECT_NE(data.Text(u"ZD_Proposal"_s, 0, QLatin1StringView(column)), QString()) << column;
                if (units == TUnitOfMeasure::SI && IsActiveMpDetail()) CheckSteps(data);
                const TSameValues values(data);
                EXPECT_EQ(values.Differences(), QStringList());
                EXPECT_GT(values.Compared(), 7);
            }
        EXPECT_EQ(Shown.join(u'|'), QString());
    }
}
