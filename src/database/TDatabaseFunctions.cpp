/*
 * Calculations on drive and axis data, together with SQL texts, as static functions over the
 * shared gDatabase. Some only build a text and leave running it to the caller; others run a query
 * of their own or read the current row of shared tables, so the caller must have those tables on
 * the right rows first. The lead screw check leaves its result in gProgramStatus instead of
 * returning it.
 */
#include "database/TDatabaseFunctions.h"

#include "core/TProgramStatus.h"

// Torque left after friction, divided by the radius in metres: 12 N·m peak, 2 N·m friction and 20
// mm give 10 / 0.02 = 500 N. Keep it equal to the formula in FSchubCalc, or queried and calculated
// forces differ.
QString TDatabaseFunctions::FSchubSql() {
    return QStringLiteral("(_SHAFTTORQUESPITZ_DRIVEDATA - KUPP_REIB_MOM_MECHDATA) / (_RADIUS_MOM_MECHDATA / 1000)");
}

double TDatabaseFunctions::FSchubCalc(IDataset_Intf* aMechanicalTable) {
    return FSchubCalc(
        gDatabase->GetZD_DriveData()->Field_Get(QStringLiteral("_SHAFTTORQUESPITZ_DRIVEDATA")).GetAsFloat(),
        aMechanicalTable->Field_Get(QStringLiteral("KUPP_REIB_MOM_MECHDATA")).GetAsFloat(),
        aMechanicalTable->Field_Get(QStringLiteral("_RADIUS_MOM_MECHDATA")).GetAsFloat());
}

double TDatabaseFunctions::FSchubCalc(double aPeakTorque, double aFriction, double aRadius) {
    // A zero or negative radius gives force 0 instead of a division by zero.
    return aRadius > 0 ? (aPeakTorque - aFriction) / (aRadius / 1000) : 0;
}

// In LIKE each underscore stands for exactly one character, so _3__ takes four-character codes
// with 3 in second place. The groups overlap: 2300 sets both SPINDLElead and SPINDLE, so the sums
// must not be added up to a number of axes.
QString TDatabaseFunctions::AxisTechnologySelectSql(const QString& aSuffix, int aMode) {
    static const struct {
        const char* Name;
        QStringList Patterns;
    } technologies[] = {
        {"TOOTHBELT", {QStringLiteral("_1__"), QStringLiteral("_8__")}},  // cog wheels: rotary modules like belts
        {"SPINDLEBALL", {QStringLiteral("_2__"), QStringLiteral("_4__"), QStringLiteral("_6__")}},
        {"SPINDLElead", {QStringLiteral("_3__")}},
        {"SPINDLE", {QStringLiteral("_2__"), QStringLiteral("_3__"), QStringLiteral("_4__"), QStringLiteral("_6__")}},
        {"LINEARMOTOR", {QStringLiteral("_5__")}},
        {"DIRECTDRIVE", {QStringLiteral("0")}}};  // no axis: the whole code
    const QString column =
        (aMode == FtFamilyOfMaxima ? QStringLiteral("M.DRV_TYP") : QStringLiteral("DRV_TYP")) + aSuffix;
    QStringList flags;
    for (const auto& technology : technologies) {
        QStringList conditions;
        for (const auto& pattern : technology.Patterns)
            conditions.append(QStringLiteral("%1 LIKE '%2'").arg(column, pattern));
        flags.append(QStringLiteral(" CASE WHEN (%1) THEN 1 ELSE 0 END AS %2")
                         .arg(conditions.join(QStringLiteral(" OR ")), QLatin1String(technology.Name)));
    }
    return QStringLiteral(
               "SELECT SUM(TOOTHBELT) as SUMOFTOOTHBELT, SUM(SPINDLE) as SUMOFSPINDLE, SUM(SPINDLEBALL) as "
               "SumOfSpindleBall "
               ", SUM(SPINDLElead) as SUMOFSPINDLELEAD, SUM(LINEARMOTOR) AS SUMOFLINEARMOTOR, SUM(DIRECTDRIVE) AS "
               "SUMOFDIRECTDRIVE FROM ( SELECT ") +
           flags.join(u',');
}

QString TDatabaseFunctions::MotorDiagramFilterStr(const QString& aSystemId) {
    return QStringLiteral("(KennlinienArrayType = 'KENNLINIENARRAYMOTORKENNLINIE') AND (SIMU_ID = %1)").arg(aSystemId);
}

bool TDatabaseFunctions::CreateAndIsEmptyTempTable(ITable_Intf* aTable) {
    if (!aTable) return false;
    if (!aTable->Open()) aTable->CreateTable(gDatabase);  // an open one keeps its current row
    return aTable->RecordCount() == 0;
}

// Counts drive codes with 3 in second place. The first digit must be 1 for a gantry and 2 to 4
// otherwise; the last two must not be 00 with aIsGuideAllowed and must be 00 without it. So 2301
// counts for (false, true) and 2300 for (false, false).
void TDatabaseFunctions::UpdateIsWithLeadScrew(bool aIsGantry, bool aIsGuideAllowed) {
    const auto query = gDatabase->CreateQuery();
    query->Query(QStringLiteral("SELECT COUNT(*) AS Axes FROM ZD_MECHDATA WHERE DRV_TYP_MECHDATA LIKE '_3__' AND "
                                "substr(DRV_TYP_MECHDATA, 1, 1) IN (%1) AND DRV_TYP_MECHDATA %2 LIKE '__00'")
                     .arg(aIsGantry ? QStringLiteral("'1'") : QStringLiteral("'2', '3', '4'"),
                          aIsGuideAllowed ? QStringLiteral("NOT") : QString()));
    gProgramStatus.IsWithLeadScrew = query->Field_Get(QStringLiteral("Axes"), QStringLiteral("0")).GetAsInteger();
}

IField_Intf TDatabaseFunctions::ReadSystem(const QString& aColumn) {
    const std::pair<QStringView, IDataset_Intf*> tables[] = {{u"_MECHDATA", gDatabase->GetZD_MechData()},
                                                             {u"_MOTDAT", gDatabase->GetMotDat()},
                                                             {u"_GTRDAT", gDatabase->GetGtrDat()},
                                                             {u"_CONTROL", gDatabase->GetControl()}};
    // The ending is compared with its case; a name with none of these endings is read from the
    // result table.
    for (const auto& [name, table] : tables)
        if (aColumn.endsWith(name)) return table->Field_Get(aColumn);
    return gDatabase->GetZd_Result()->Field_Get(aColumn);
}

bool TDatabaseFunctions::LocateSystem(IDataset_Intf& aResults, int aSystemId) {
    const QString field = QStringLiteral("SystemId");
    return aResults.Field_Get(field).GetAsInteger() == aSystemId ||
           aResults.Locate_DataSet(field, QString::number(aSystemId));
}

void TDatabaseFunctions::SetImageTableMasterSources() {
    const auto link = [](ITable_Intf* aTable, const QString& aResultField) {
        aTable->Master(QStringLiteral("ID_"), aResultField, gDatabase->GetResultQuerySource());
    };
    link(gDatabase->GetZD_IMGAXIS(), QStringLiteral("IMGID_AXIS_"));
    link(gDatabase->GetZD_IMGMOTOR(), QStringLiteral("IMGID_MOTOR_"));
    link(gDatabase->GetZD_IMGCONTROL(), QStringLiteral("IMGID_CONTROL_"));
}

// The parameters are numbered, so ?1 to ?3 follow the order of the list, not that of the formula.
// With peak torque 50, ?2 = 15 and ?3 = 5, 30 N·m remain; inertias of 1000000 in all, a ratio of 2
// and ?1 = 1 make 1 * 4 + 1 = 5, hence 6 rad/s².
double TDatabaseFunctions::MaxAcceleration(double aInertia, double aTorqueMax, double aTorqueByExcentricity) {
    const auto query = gDatabase->CreateQuery();
    query->Query(
        QStringLiteral("SELECT MAX((_SHAFTTORQUESPITZ_DRIVEDATA - ?3 - ?2) / ((_INERTIA_DRV_DRIVEDATA + "
                       "_INERTIA_ROT_MECHDATA) / 1000000.0 * POWER(VPNB_I_MECHDATA, 2) + ?1)) AS AccelerationMax "
                       "FROM ALLOC_ELK_Rot AS A INNER JOIN ZD_MECHDATA AS M ON M.ZYL_NR_MECHDATA = A.ZYL_NR_ALLOCELK "
                       "AND M.MOUNT_NR_MECHDATA = A.MOUNT_NR_ALLOCELK "
                       "INNER JOIN ZD_DRIVEDATA AS D ON D.MOT_NR_DRIVEDATA = A.MOT_NR_ALLOCELK "
                       "AND D.CONT_NR_DRIVEDATA = A.CONTROL_NR_ALLOCELK AND D.GTR_NR_DRIVEDATA = A.GTR_NR_ALLOCELK"),
        {aInertia, aTorqueMax, aTorqueByExcentricity});
    return query->Field_Get(QStringLiteral("AccelerationMax")).GetAsFloat();
}

// Only running the query matters here, so the result is dropped. Inertia 1 keeps the divisor above
// zero.
void TDatabaseFunctions::StoredProcMaxAcc() { MaxAcceleration(1, 0, 0); }
