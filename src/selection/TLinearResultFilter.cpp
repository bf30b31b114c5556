#include "selection/TLinearResultFilter.h"

#include <QSet>

#include "core/Exceptions.h"
#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "core/TProgramStatus.h"
#include "database/TDatabaseFunctions.h"
#include "model/TDataManager.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TResultStatus.h"
#include "model/TUserSettings.h"

using namespace Qt::Literals::StringLiterals;

void TLinearResultFilter::AddSelection(int aFilterType) {
    Add(fFilterList, GearRatioSQL(aFilterType));
    for (const int kind : {1, 2, 3}) Add(fFilterList, MotorPropertySQL(FtResult20, kind));
    Add(fFilterList, ChopperSQL());
    Add(fFilterList, ProductStateSQL(aFilterType));
    AddDrvTypConditions(FtResult20);
    Add(fFilterList, GetAxisSizeFilter(aFilterType));
    Add(fFilterList, ResultMotorSizeSQL());
}

void TLinearResultFilter::ActivateFilterResult(int aFilterType) {
    if (!IsResultFilterInput(aFilterType)) throw TNotYetDefined_Exception(u"unknown filter type"_s);
    fFilterList.clear();
    if (gMotionTask_Input->IsKind({TApplicationType::AtExpert}))
        // A stepper motor is simulated with each supply. Those that it works with count, if there are any.
        fFilterList += u"iMessage = (SELECT MAX(iMessage) FROM %1)"_s.arg(gDatabase->GetZd_Result()->GetTableName());
    else
        AddSelection(aFilterType);
    if (gProgramStatus.TestModus) gProgramStatus.DebugResultFilter = fFilterList;
    fFilterList += u"DRV_TYP_MECHDATA <> '*'"_s;
    ActivateResultFilterView(aFilterType);
}

bool TLinearResultFilter::CheckZeroResult_Simu() {
    TZeroResultDiagnosis diagnosis;
    AddResultZeroResultSteps(diagnosis);
    fFilterList.clear();
    AddDrvTypConditions(FtResult20);
    diagnosis.Add(273, fFilterList);
    diagnosis.Add(274, {GetAxisSizeFilter(FtResult20)});
    diagnosis.Add(282, {u"DRV_TYP_MECHDATA <> '*'"_s});
    ExplainZeroResult_Simu(diagnosis);
    return true;
}

void TLinearResultFilter::FILTERTIMEANDSTROKES() {
    ITable_Intf& results = *gDatabase->GetZd_Result();
    TDatabaseFunctions::CreateAndIsEmptyTempTable(&results);
    const QString columns = u" ZYL_NAME_MECHDATA, DRV_TYP_MECHDATA, ZYL_DURCH_MECHDATA, HUB_MAX, NUMMER_ALLOCELK"_s;
    const auto query = gDatabase->CreateQuery();
    query->Query(u"SELECT"_s + columns + u" FROM "_s + results.GetTableName() + u" WHERE HUB_MIN = HUB_MAX GROUP BY"_s +
                 columns + u" ORDER BY"_s + columns);
    QStringList axis, surplus;
    QString stroke;
    for (; !query->GetEof(); query->Next()) {
        const auto read = [&](const QString& aColumn) { return query->Field_Get(aColumn).GetAsString(); };
        const QStringList next{read(u"ZYL_NAME_MECHDATA"_s), read(u"DRV_TYP_MECHDATA"_s),
                               read(u"ZYL_DURCH_MECHDATA"_s)};
        if (next != axis) {
            axis = next;
            stroke = read(u"HUB_MAX"_s);
        } else if (read(u"HUB_MAX"_s) != stroke) {
            surplus += read(u"NUMMER_ALLOCELK"_s);
        }
    }
    gDatabase->GetConnection()->BeginUpdate();
    for (const QString& combination : surplus) results.Field_Delete(u"NUMMER_ALLOCELK"_s, combination);
    gDatabase->GetConnection()->EndUpdate();
    UpdateTimeDeleteList();
}

void TLinearResultFilter::UpdateTimeDeleteList() {
    QStringList& tooSlow = gResultStatus_Input->TimeDeleteList;
    if (tooSlow.isEmpty()) return;
    const auto query = gDatabase->CreateQuery();  // one text is read much faster than thousands of rows
    query->Query(u"SELECT GROUP_CONCAT(SystemId) AS Systems FROM "_s + gDatabase->GetZd_Result()->GetTableName());
    const QStringList systems = query->Field_Get(u"Systems"_s).GetAsString().split(u',');
    tooSlow.removeIf(
        [known = QSet(systems.begin(), systems.end())](const QString& aSystem) { return !known.contains(aSystem); });
}

bool TLinearResultFilter::FilterTimeLimitResult(double aPlanningTime) {
    return IsFloatGreaterOrEqual(gUserSettings_Input->TotalTime.Value, aPlanningTime);
}

bool TLinearResultFilter::FilterTravelTimeMpStep(int aLfdNr, double aTravelTime) {
    if (gDataManager->ReadActiveMp() != TMotionTableType::mtMpDetail) return true;
    const TMotionProfileStep& step = gMotionProfileListMgr.getMpStepSI(aLfdNr);
    return step.TimeTravel_Empty || IsFloatLessOrEqual(aTravelTime, 1.05 * step.TimeTravel());
}

static QString AxisTechnologyColumn() {
    QString sql = u" CASE "_s;
    for (const auto& [digit, text] : {std::pair{1, "~Toothbelt"},
                                      {2, "~SpindleBall"},
                                      {3, "~SpindleLead"},
                                      {4, "~SpindleBall, ~SpindleSupport"},
                                      {5, "~DirectDrive"},
                                      {6, "~SpindleBall"}})
        sql += u" WHEN SUBSTRING(DRV_Typ_MECHDATA, 2, 1) ='%1' THEN '%2'"_s.arg(digit).arg(QLatin1StringView(text));
    return sql + u" END AS AxisTechnology,"_s;
}

// The last two digits of the drive type, for codes that products have: guide and cover.
static QString GuideDesignColumn() {
    const bool isExtended = gProductFilter_Res->IsProtectedGuide();
    const auto when = [&](int aCode, int aVariant = 0, const QString& aFamily = {}) {
        const int guide = aCode / 10;
        return u"  WHEN SUBSTRING(DRV_Typ_MECHDATA, 3, 2) ='%1'%2 THEN %3"_s.arg(
            QString::number(aCode), aFamily,
            TProductTranslations::CreateOrderCodeDesc(guide == 6 ? 1 : guide, aCode % 10, aVariant, isExtended));
    };
    QString sql =
        u" CASE   WHEN SUBSTRING(DRV_Typ_MECHDATA, 3, 1) ='0' THEN '~GuideoF'"
        "  WHEN SUBSTRING(DRV_Typ_MECHDATA, 3, 1) ='5' THEN '~GuideBallCage_Abbr'"
        "  WHEN SUBSTRING(DRV_Typ_MECHDATA, 3, 1) ='7' THEN '~BallBearing'"_s;
    for (const int code :
         {11, 12, 13, 14, 15, 16, 17, 21, 22, 24, 26, 27, 31, 32, 33, 34, 36, 37, 41, 47, 61, 62, 63, 64, 66, 67})
        sql += when(code);
    // The heavy-duty guide of two series is a ball guide.
    sql += when(43, 0, u" AND ZYL_NAME_MECHDATA NOT IN ('KJT', 'KZVA')"_s) +
           when(43, 3, u" AND ZYL_NAME_MECHDATA IN ('KJT', 'KZVA')"_s);
    return sql + u" END As GuideDesign, "_s;
}

void TLinearResultFilter::FormatResultList(bool aIsFormResultFilter) {
    const QString view = gDatabase->GetResultFilterViewName();
    gDatabase->DropView(view);
    CreateResultFilterView(aIsFormResultFilter,
                           u" Create VIEW "_s + view +
                               u" AS SELECT  LOADFACTORGUIDEEFFCYCLE *100 AS LoadFactorGuideBar,"_s +
                               AxisTechnologyColumn() + GuideDesignColumn());
}
