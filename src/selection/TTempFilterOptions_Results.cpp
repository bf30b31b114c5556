// What the current result holds: the choices of the result filter.
#include "database/TDatabaseFunctions.h"
#include "database/TSqlTranslator.h"
#include "model/TProductFilter_Input.h"
#include "model/TResultStatus.h"
#include "selection/TTempFilterOptions.h"

using namespace Qt::Literals::StringLiterals;

constexpr QStringView None = u"---";

static QString ResultTable() {
    TDatabaseFunctions::CreateAndIsEmptyTempTable(gDatabase->GetZd_Result());
    return gDatabase->GetZd_Result()->GetTableName();
}

static QStringList ReadDistinct(const QString& aColumn, const QString& aCondition = {}) {
    const auto query = gDatabase->CreateQuery();
    query->Query(u"SELECT DISTINCT %1 FROM "_s.arg(aColumn) + ResultTable() + aCondition + u" ORDER BY "_s + aColumn);
    QStringList values;
    for (; !query->GetEof(); query->Next()) {
        const QString value = query->Field_Get(aColumn).GetAsString();
        values += value == u"0" ? None.toString() : value;
    }
    return values;
}

// Values that the result no longer holds are dropped, new ones count as chosen.
static void Align(QStringList& aChosen, const QStringList& aAvailable) {
    aChosen.removeIf([&](const QString& aValue) { return !aAvailable.contains(aValue); });
    for (const QString& value : aAvailable)
        if (!aChosen.contains(value)) aChosen += value;
}

void TTempFilterOptions::ReadAllResultAxisSizes() {
    TProductFilter_Input& filter = *gProductFilter_Res;
    OptSizeZylElkList.clear();
    AllResultAxisSizes = ReadDistinct(u"ZYL_DURCH_MECHDATA"_s);
    AllResultAxisSizes.removeAll(None);
    if (AllResultAxisSizes.isEmpty()) return;

    const auto query = gDatabase->CreateQuery();
    constexpr int Protected = 8;
    if (!(filter.GuideDesign & Protected))  // a removable cover makes no difference then
        query->Execute(u"UPDATE "_s + ResultTable() +
                       u" SET DRV_TYP_MECHDATA = REPLACE(DRV_TYP_MECHDATA, '7', '1')"
                       " WHERE DRV_TYP_MECHDATA LIKE '___7'"_s);

    // The optimal sizes: the two smallest of each family and drive type.
    const QString columns = u" ZYL_NAME_MECHDATA, DRV_TYP_MECHDATA, ZYL_DURCH_MECHDATA, NUMMER_ALLOCELK"_s;
    const QStringList& tooSlow = gResultStatus_Input->TimeDeleteList;
    query->Query(u"SELECT"_s + columns + u" FROM "_s + ResultTable() +
                 (tooSlow.isEmpty() ? QString() : u" WHERE SYSTEMID NOT IN ("_s + SqlNumberList(tooSlow) + u')') +
                 u" GROUP BY"_s + columns + u" ORDER BY"_s + columns);
    QStringList optimal, family;
    QString size;
    for (int sizes = 0; !query->GetEof(); query->Next()) {
        const auto read = [&](const QString& aColumn) { return query->Field_Get(aColumn).GetAsString(); };
        const QStringList nextFamily{read(u"ZYL_NAME_MECHDATA"_s), read(u"DRV_TYP_MECHDATA"_s)};
        const QString nextSize = read(u"ZYL_DURCH_MECHDATA"_s);
        if (nextFamily != family)
            sizes = 1;
        else if (nextSize != size)
            ++sizes;
        family = nextFamily;
        size = nextSize;
        if (sizes > 2) continue;
        OptSizeZylElkList += read(u"NUMMER_ALLOCELK"_s);
        if (size != u"0" && !optimal.contains(size)) optimal += size;
    }
    if (filter.IsOptSizesAxis) filter.AxisSize = optimal;

    for (const QString& chosen : gProductFilter_Input->AxisSize) {
        if (filter.AxisSize.contains(chosen) || !AllResultAxisSizes.contains(chosen)) continue;
        filter.AxisSize += chosen;
        filter.IsOptSizesAxis = false;
    }
}

void TTempFilterOptions::ReadAllResultGearRatios() {
    const QString ratio = u"GTR_I_GTRDAT"_s;
    AllResultGearRatios = ReadDistinct(ratio, u" WHERE NOT (GTR_NR_ALLOCELK = 0)"_s);
    if (!AllResultGearRatios.contains(None) && !ReadDistinct(ratio, u" WHERE GTR_NR_ALLOCELK = 0"_s).isEmpty())
        AllResultGearRatios += None.toString();
    Align(gProductFilter_Res->GearRatioAdd, AllResultGearRatios);
}

void TTempFilterOptions::ReadAllResultMotorSizes() {
    AllResultMotorSizes = ReadDistinct(u"MOT_SIZE_"_s);
    Align(gProductFilter_Res->MotorSize, AllResultMotorSizes);
}
