#include "selection/TTempFilterOptions.h"

#include "selection/TLinearStaticCalculation.h"

using namespace Qt::Literals::StringLiterals;

QString TTempFilterOptions::AllocationJoin(const TSelectionInput& aInput) {
    return aInput.Combinations +
           u" AS A INNER JOIN ZD_MECHDATA AS M  ON (M.ZYL_NR_MECHDATA = A.ZYL_NR_ALLOCELK"
           " AND M.MOUNT_NR_MECHDATA = A.MOUNT_NR_ALLOCELK) INNER JOIN ZD_DRIVEDATA AS D"
           " ON (D.MOT_NR_DRIVEDATA = A.MOT_NR_ALLOCELK AND D.CONT_NR_DRIVEDATA = A.CONTROL_NR_ALLOCELK"
           " AND D.GTR_NR_DRIVEDATA = A.GTR_NR_ALLOCELK)"_s;
}

QString TTempFilterOptions::CreateSQLHeader(const TSelectionInput& aInput, int aKind) {
    switch (aKind) {
        case FtSystemNow:
            return u"SELECT NUMMER_ALLOCELK, NUMMER_MECHDATA AS MECH_NR_ALLOCELK, ZYL_NR_MECHDATA, DRV_TYP_MECHDATA,"
                   " ZYL_NAME_MECHDATA, ZYL_DURCH_MECHDATA, SPINDEL_ST_MECHDATA, KUPP_NR_MECHDATA as KUPP_NR_MOUNTING,"
                   " MOUNT_NR_MECHDATA, NUMMER_DRIVEDATA AS DRIVE_NR_ALLOCELK, MOT_NR_DRIVEDATA, GTR_NR_DRIVEDATA,"
                   " CONT_NR_DRIVEDATA, MOT_TYP_DRIVEDATA, MOT_NAME_DRIVEDATA, CONT_NAME_DRIVEDATA,"
                   " ANSTEUER_DRIVEDATA, ZKS_DRIVEDATA, INTVAR_GTR_DRIVEDATA AS INT_VAR_GTRDAT, GTR_I_DRIVEDATA,"
                   " _SALESSTATUS_MECHDATA, _SALESSTATUS_DRIVEDATA, _PREFERENCE_MECHDATA, _PREFERENCE_DRIVEDATA,"
                   " _RANG_MECHDATA, _RANG_DRIVEDATA, F_NUTZ_MECHDATA, MAS_HOR_MECHDATA, MAS_VER_MECHDATA FROM "_s +
                   AllocationJoin(aInput);
        case 30:  // families with their drive types
            return u"SELECT DISTINCT ZYL_NAME_MECHDATA, DRV_TYP_MECHDATA FROM ZD_MECHDATA"_s;
        case 31:  // the same with sizes and limits
            return u"SELECT ZYL_NAME_MECHDATA, DRV_TYP_MECHDATA, ZYL_DURCH_MECHDATA, MAX_HUB_MECHDATA,"
                   " WIEDERHOL_MECHDATA, ("_s +
                   TLinearStaticCalculation::FilterMaxAllowedMassFromDbSql(aInput) +
                   u") AS MaxMassHorVer FROM ZD_MECHDATA"_s;
        case 32:
            return u"SELECT DISTINCT ZYL_NR_MECHDATA FROM ZD_MECHDATA"_s;
        case 35:
            return u"SELECT ZYL_NAME_MECHDATA, DRV_TYP_MECHDATA, ZYL_DURCH_MECHDATA FROM ZD_MECHDATA"_s;
        case 38:  // axes for the developer page
            return u"SELECT NUMMER_MECHDATA, ZYL_NAME_MECHDATA, SONDER_EXT_MECHDATA, DRV_TYP_MECHDATA,"
                   " ZYL_DURCH_MECHDATA, MAX_HUB_MECHDATA, MAS_HOR_MECHDATA, MAS_VER_MECHDATA, SPINDEL_ST_MECHDATA,"
                   " F_NUTZ_MECHDATA, F_MAX_X_MECHDATA, REIB_Z1_MECHDATA, MASSE_KOLB_ACH_MECHDATA,"
                   " MASSE_STAN_ACH_MECHDATA FROM ZD_MECHDATA"_s;
        case 40:
            return u"SELECT DISTINCT CONT_NAME_SHORT_DRIVEDATA FROM ZD_DRIVEDATA"_s;
        case 41:
            return u"SELECT CONT_NAME_DRIVEDATA, MOT_TYP_DRIVEDATA, _FIELDBUS_DRIVEDATA, _SAFETY_DRIVEDATA,"
                   " CONT_NAME_SHORT_DRIVEDATA FROM ZD_DRIVEDATA"_s;
        case 66:  // drives for the developer page
            return u"SELECT DISTINCT MOT_NR_DRIVEDATA, MOT_NAME_DRIVEDATA, GTR_NR_DRIVEDATA, GTR_NAME_DRIVEDATA,"
                   " CONT_NR_DRIVEDATA, CONT_NAME_DRIVEDATA FROM ZD_DRIVEDATA"_s;
        case 71:
            return u"SELECT DISTINCT MOT_NAME_SHORT_DRIVEDATA FROM ZD_DRIVEDATA"_s;
        case 72:
            return u"SELECT MOT_NR_DRIVEDATA, MOT_NAME_DRIVEDATA, MOT_TYP_DRIVEDATA, DIMENSION_DRIVEDATA,"
                   " FLANSCH_DRIVEDATA, MOT_NAME_SHORT_DRIVEDATA FROM ZD_DRIVEDATA"_s;
        case 85:
            return u"SELECT GTR_NAME_DRIVEDATA, GTR_I_DRIVEDATA, MOT_TYP_DRIVEDATA FROM ZD_DRIVEDATA"_s;
        default:
            return {};
    }
}

QStringList TTempFilterOptions::GetOrvaneOnly(TApplicationType aKind) {
    return aKind == TApplicationType::AtRot ? QStringList{u"VPNA"_s} : QStringList();
}
