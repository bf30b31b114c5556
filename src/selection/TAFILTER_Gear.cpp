// Conditions on gear units and mounting kits between axis and motor.
#include "core/Numbers.h"
#include "database/TSqlTranslator.h"
#include "selection/TAFILTER.h"

using namespace Qt::Literals::StringLiterals;

// Such a motor stands alone. The lists of gear units and mountings are hidden then, and don't count.
static bool HasFeatherKey(const TSelectionInput& aInput) {
    return aInput.IsRotary() && aInput.Filter.FeatherKeyAllowed == 1;
}

QString TAFILTER::GearRatioSQL(const TSelectionInput& aInput) {
    if (HasFeatherKey(aInput)) return {};
    constexpr int Without = 1;
    const TProductFilter_Input& filter = aInput.Filter;
    QStringList parts;
    if (filter.GearRatiosDefault & Without) parts += u"(INTVAR_GTR_DRIVEDATA = 1) OR (GTR_I_DRIVEDATA = 1)"_s;
    if (filter.IsGearAllowed())
        for (const auto& [ratios, motorTypes] :
             {std::pair(&filter.GearRatios_Ec, u" = 5"_s), {&filter.GearRatios_AcSt, u" IN (2, 1)"_s}})
            if (!ratios->isEmpty())
                parts += u" ( (GTR_I_DRIVEDATA IN (%1) ) AND (MOT_TYP_DRIVEDATA%2) ) "_s.arg(SqlNumberList(*ratios),
                                                                                             motorTypes);
    return u'(' + (parts.isEmpty() ? u"GTR_I_DRIVEDATA = -99"_s : parts.join(u" OR "_s)) + u')';
}

// A system without gear unit has the ratio 1 too.
QString TAFILTER::ResultGearRatioSQL(const TSelectionInput& aInput) {
    QStringList ratios = aInput.ResultFilter.GearRatioAdd, parts;
    if (ratios.removeAll(u"---"_s)) parts += u"(GTR_NR_ALLOCELK = 0)"_s;
    if (!ratios.isEmpty()) parts += u"(GTR_NR_ALLOCELK <> 0 AND GTR_I_GTRDAT IN (%1))"_s.arg(SqlNumberList(ratios));
    return parts.join(u" OR "_s);
}

QString TAFILTER::MountingKitGearSQL(const TSelectionInput& aInput) {
    if (HasFeatherKey(aInput)) return {};
    const int kits = aInput.Filter.MountingKitTechnology;
    QStringList clauses;
    if (kits & 3)
        clauses += u"( (GTR_NAME_DRIVEDATA LIKE '%-P-G%') OR ( (GTR_NR_DRIVEDATA = 0) AND (GTR_I_DRIVEDATA = 1) ))"_s;
    if (kits & 4) clauses += u" (GTR_NAME_DRIVEDATA LIKE '%-A-G%')"_s;
    return clauses.join(u" OR "_s);
}

QString TAFILTER::NoGearOrPGSQL() {
    return u" ((GTR_NR_DRIVEDATA = 0) AND (GTR_I_DRIVEDATA = 1))"
           "  OR ( (GTR_I_DRIVEDATA > 1) AND (GTR_NAME_DRIVEDATA LIKE '%-P-G%') )"_s;
}

// Gear units of the series WGTB-40 fit only certain axes and mounting positions. No brackets more than here.
QString TAFILTER::GearByAssemblySQL(const TSelectionInput& aInput) {
    const QString others = u" NOT (GTR_NAME_DRIVEDATA LIKE 'WGTB-40%')"_s;
    const QString straight = u" AND ("_s + NoGearOrPGSQL() + u')';
    const QString angled = u" AND (GTR_NAME_DRIVEDATA LIKE '%-A-G%')"_s;
    const auto sql = [&](const QString& aToothbelt, const QString& aScrew) {
        return others + u" OR ( (GTR_NAME_DRIVEDATA LIKE 'WGTB-40%')  AND ( (DRV_TYP_MECHDATA LIKE '_1__')"_s +
               aToothbelt + u") OR (("_s + DrvTypTechnologySQL() + u')' + aScrew + u"))"_s;
    };
    const double axial = aInput.Task.AssemblyPosAxial.Value;
    if (IsAssemblyPosVertical(axial)) return sql(angled, straight);
    if (!IsAssemblyPosHorizontal(axial)) return others;
    return IsAssemblyPosVertical(aInput.RadialAngle()) ? sql(straight, angled) : sql(angled, angled);
}

QString TAFILTER::CouplingSQL(const TSelectionInput& aInput) {
    if (HasFeatherKey(aInput)) return {};
    const int kits = aInput.Filter.MountingKitTechnology;
    QStringList clauses;
    if (kits & 1) clauses += u" (KUPP_REIB_MOM_MECHDATA = 0) AND ("_s + NoGearOrPGSQL() + u')';
    if (kits & 2)
        clauses +=
            u" (KUPP_REIB_MOM_MECHDATA > 0) AND ("_s + NoGearOrPGSQL() + u") AND ("_s + DrvTypTechnologySQL() + u')';
    if (kits & 4) clauses += u" (KUPP_REIB_MOM_MECHDATA = 0)  AND (GTR_NAME_DRIVEDATA LIKE '%-A-G%')"_s;
    return clauses.isEmpty() ? QString() : u"( ( "_s + clauses.join(u" ) OR ( "_s) + u") )"_s;
}
