// Conditions on gear units and mounting kits between axis and motor.
#include "core/Numbers.h"
#include "database/TSqlTranslator.h"
#include "selection/TAFILTER.h"

using namespace Qt::Literals::StringLiterals;

QString TAFILTER::GearRatioSQL(const TSelectionInput& aInput, int aFilterType) {
    const bool isResult = IsResultFilterInput(aFilterType);
    const TProductFilter_Input& input = aInput.FilterOf(aFilterType);
    const QString none = u"---"_s;
    const bool isWithout = isResult ? input.GearRatioAdd.contains(none) : bool(input.GearRatiosDefault & 1);
    const QString ratioColumn = isResult ? u"GTR_I_GTRDAT"_s : u"GTR_I_DRIVEDATA"_s;
    QStringList parts;
    if (isWithout)
        parts += u"(%1 = 1) OR (%2 = 1)"_s.arg(isResult ? u"INT_VAR_GTRDAT"_s : u"INTVAR_GTR_DRIVEDATA"_s, ratioColumn);
    const auto addRatios = [&](const QStringList& aRatios, const QString& aMotorTypes) {
        if (aRatios.isEmpty()) return;
        QStringList ratios = aRatios;
        ratios.replaceInStrings(none, u"1"_s);
        parts +=
            u" ( (%1 IN (%2) )%3 ) "_s.arg(ratioColumn, SqlNumberList(ratios),
                                           isResult ? QString() : u" AND (MOT_TYP_DRIVEDATA"_s + aMotorTypes + u')');
    };
    if (isResult) {
        if (input.GearRatioAdd.count(none) < input.GearRatioAdd.size()) addRatios(input.GearRatioAdd, {});
    } else if (constexpr int OnlyWithout = 1; input.GearRatiosDefault != OnlyWithout) {
        addRatios(input.GearRatios_Ec, u" = 5"_s);
        addRatios(input.GearRatios_AcSt, u" IN (2, 1)"_s);
    }
    if (parts.isEmpty() && !isResult) parts += ratioColumn + u" = -99"_s;  // nothing chosen
    return parts.isEmpty() ? QString() : u'(' + parts.join(u" OR "_s) + u')';
}

QString TAFILTER::MountingKitGearSQL(const TSelectionInput& aInput) {
    QStringList clauses;
    if (aInput.Filter.MountingKitTechnology & 3)
        clauses += u"( (GTR_NAME_DRIVEDATA LIKE '%-P-G%') OR ( (GTR_NR_DRIVEDATA = 0) AND (GTR_I_DRIVEDATA = 1) ))"_s;
    if (aInput.Filter.MountingKitTechnology & 4) clauses += u" (GTR_NAME_DRIVEDATA LIKE '%-A-G%')"_s;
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
    return IsAssemblyPosVertical(aInput.Task.AssemblyPosRadial.Value) ? sql(straight, angled) : sql(angled, angled);
}

QString TAFILTER::CouplingSQL(const TSelectionInput& aInput) {
    const int kits = aInput.Filter.MountingKitTechnology;
    QStringList clauses;
    if (kits & 1) clauses += u" (KUPP_REIB_MOM_MECHDATA = 0) AND ("_s + NoGearOrPGSQL() + u')';
    if (kits & 2)
        clauses +=
            u" (KUPP_REIB_MOM_MECHDATA > 0) AND ("_s + NoGearOrPGSQL() + u") AND ("_s + DrvTypTechnologySQL() + u')';
    if (kits & 4) clauses += u" (KUPP_REIB_MOM_MECHDATA = 0)  AND (GTR_NAME_DRIVEDATA LIKE '%-A-G%')"_s;
    return clauses.isEmpty() ? QString() : u"( ( "_s + clauses.join(u" ) OR ( "_s) + u") )"_s;
}
