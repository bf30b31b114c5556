#include "selection/TRotaryFilter.h"

#include "core/Numbers.h"

using namespace Qt::Literals::StringLiterals;
using TSizing = TRotaryStaticCalculation;

QString TRotaryFilter::AxisTechnologySQL(int aTechnology) {
    constexpr int DirectDrive = 2, RotaryModule = 4;
    QStringList clauses;
    if (aTechnology & DirectDrive) clauses += u"(DRV_TYP_MECHDATA='0')"_s;
    if (aTechnology & RotaryModule)
        clauses +=
            u" ((DRV_TYP_MECHDATA LIKE '9___') AND"
            " ((DRV_TYP_MECHDATA LIKE '_1__') OR (DRV_TYP_MECHDATA LIKE '_8__')))"_s;
    return clauses.join(u" OR "_s);
}

QString TRotaryFilter::GuideDesignSQL() { return u"(DRV_TYP_MECHDATA = '0') OR  (DRV_TYP_MECHDATA LIKE '___1')"_s; }
QString TRotaryFilter::GuideTechnologySQL() { return u"(DRV_TYP_MECHDATA='0') OR (DRV_TYP_MECHDATA LIKE '__7_')"_s; }

QString TRotaryFilter::MaxInertiaHorVerSQL(const TSelectionInput& aInput, int aMode) {
    constexpr double KgCm2 = 10000;  // in a kg·m²
    const QString inertia = u" ("_s + FloatToSqlDouble(aInput.Task.MassMomOfInertiaMax.Value * KgCm2);
    return aMode == 1   ? inertia + u" <= MAS_HOR_MECHDATA) "_s
           : aMode == 2 ? inertia + u" <= MAS_VER_MECHDATA) "_s
                        : QString();
}

QString TRotaryFilter::MaxTorqueSQL(const TSelectionInput& aInput) {
    return u'(' + FloatToSqlDouble(aInput.Task.ExternalTorqueMaxAbs.Value) +
           u" <= M_MAX_K_MECHDATA) AND (DRV_TYP_MECHDATA LIKE '9___') OR NOT (DRV_TYP_MECHDATA LIKE '9___')"_s;
}

QString TRotaryFilter::MaxFinalSpeedSQL(const TSelectionInput& aInput, int aFilterType) {
    const QString speed = FloatToSqlDouble(aInput.Task.FinalSpeed.Value);
    const QString module = speed + u" <=  V_MAX_ACHS_MECHDATA + 0.00003"_s;
    if (aFilterType == FtAxisTechnology)
        return u"(CASE  WHEN (DRV_TYP_MECHDATA = '0') THEN (true) ELSE ("_s + module + u") END)"_s;
    const QString motor = u'(' + speed + u" / (2*pi()/60)  <=  (DREH_MAX_DRIVEDATA * "_s +
                          TSizing::SpeedShareSql(aInput) + u" / GTR_I_DRIVEDATA / VPNB_I_MECHDATA))"_s;
    return u"(CASE  WHEN (DRV_TYP_MECHDATA LIKE '0') THEN "_s + motor + u" ELSE (("_s + module + u") AND "_s + motor +
           u") END)"_s;
}

QString TRotaryFilter::RunUpTorqueSQL(const TSelectionInput& aInput, double aTime) {
    return FloatToSqlDouble(TSizing::RunUpAcceleration(aInput.Task.FinalSpeed.Value, aTime)) + u" <= "_s +
           TSizing::RunUpAccelerationSql(aInput);
}
