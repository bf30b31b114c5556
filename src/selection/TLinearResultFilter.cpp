#include "selection/TLinearResultFilter.h"

#include <QSet>

#include "core/ProductFamilies.h"
#include "database/TDatabaseFunctions.h"
#include "model/TResultStatus.h"

using namespace Qt::Literals::StringLiterals;

TConditions TLinearResultFilter::AxisConditions(const TSelectionInput& aInput) const {
    return {{273, AxisConstructionSQL(aInput)},
            {273, AxisTechnologySQL(aInput, FtResult20)},
            {273, GuideTechnologySQL(aInput, FtResult20)},
            {273, GuideDesignSQL(aInput, FtResult20)},
            {247, GantryExclusionSQL(aInput, FtResult20)},
            {282, u"DRV_TYP_MECHDATA <> '*'"_s}};
}

TConditions TLinearResultFilter::Conditions(const TSelectionInput& aInput) const {
    if (aInput.Task.ApplicationType != TApplicationType::AtExpert) return TResultFilter::Conditions(aInput);
    // A stepper motor is simulated with each supply. Those that it works with count, if there are any.
    return {{237, u"Selected > 0"_s}, {237, u"iMessage = (SELECT MAX(iMessage) FROM %1)"_s.arg(aInput.Results)}};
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
    QStringList &tooSlow = gResultStatus_Input->TimeDeleteList,
                &tooShortLived = gResultStatus_Input->ServiceDisplaceDelList;
    if (tooSlow.isEmpty() && tooShortLived.isEmpty()) return;
    const auto query = gDatabase->CreateQuery();  // one text is read much faster than thousands of rows
    query->Query(u"SELECT GROUP_CONCAT(SystemId) AS Systems FROM "_s + gDatabase->GetZd_Result()->GetTableName());
    const QStringList systems = query->Field_Get(u"Systems"_s).GetAsString().split(u',');
    const auto isGone = [known = QSet(systems.begin(), systems.end())](const QString& a) { return !known.contains(a); };
    tooSlow.removeIf(isGone);
    tooShortLived.removeIf(isGone);
}

static QString AxisTechnologyColumn() {
    QString sql = u" CASE SUBSTRING(DRV_Typ_MECHDATA, 2, 1)"_s;
    for (const auto& [digit, text] : {std::pair{1, "~Toothbelt"},
                                      {2, "~SpindleBall"},
                                      {3, "~SpindleLead"},
                                      {4, "~SpindleBall, ~SpindleSupport"},
                                      {5, "~DirectDrive"},
                                      {6, "~SpindleBall"}})
        sql += u" WHEN '%1' THEN '%2'"_s.arg(digit).arg(QLatin1StringView(text));
    return sql + u" END AS AxisTechnology,"_s;
}

// The last two digits of the drive type, for codes that products have: guide and cover.
static QString GuideDesignColumn(const TProductFilter_Input& aFilter) {
    const bool isExtended = aFilter.IsProtectedGuide();
    const auto text = [&](int aCode, int aVariant = 0) {
        const int guide = aCode / 10;
        return TProductTranslations::CreateOrderCodeDesc(guide == 6 ? 1 : guide, aCode % 10, aVariant, isExtended);
    };
    QString sql =
        u" CASE SUBSTRING(DRV_Typ_MECHDATA, 3, 1) WHEN '0' THEN '~GuideoF' WHEN '5' THEN '~GuideBallCage_Abbr'"
        " WHEN '7' THEN '~BallBearing' ELSE CASE SUBSTRING(DRV_Typ_MECHDATA, 3, 2)"_s;
    for (const int code :
         {11, 12, 13, 14, 15, 16, 17, 21, 22, 24, 26, 27, 31, 32, 33, 34, 36, 37, 41, 47, 61, 62, 63, 64, 66, 67})
        sql += u" WHEN '%1' THEN %2"_s.arg(code).arg(text(code));
    // The heavy-duty guide of two series is a ball guide.
    return sql +
           u" WHEN '43' THEN CASE WHEN ZYL_NAME_MECHDATA IN ('KJT', 'KZVA') THEN %1 ELSE %2 END"_s.arg(text(43, 3),
                                                                                                       text(43)) +
           u" END END As GuideDesign, "_s;
}

QString TLinearResultFilter::ListColumns(const TSelectionInput& aInput) const {
    return u"LOADFACTORGUIDEEFFCYCLE *100 AS LoadFactorGuideBar,"_s + AxisTechnologyColumn() +
           GuideDesignColumn(aInput.ResultFilter);
}
