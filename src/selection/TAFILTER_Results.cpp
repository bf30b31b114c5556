// The result list: a view of the rows that pass the result filter, its numbered copy, and the system chosen in it.
#include "core/Exceptions.h"
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/TDatabaseFunctions.h"
#include "database/TSqlTranslator.h"
#include "interfaces/IAHelpMessages.h"
#include "interfaces/THelpMessageData.h"
#include "model/TDataManager.h"
#include "model/TProductFilter_Input.h"
#include "model/TProjectDataManager.h"
#include "model/TResultStatus.h"
#include "selection/TAFILTER.h"

using namespace Qt::Literals::StringLiterals;

void TAFILTER::ActivateResultFilterView(int aFilterType) {
    if (!IsResultFilterInput(aFilterType)) throw TNotYetDefined_Exception(u"unknown filter type"_s);
    const QString view = gDatabase->GetResultFilterTempViewName();
    gDatabase->DropView(view);
    TDatabaseFunctions::CreateAndIsEmptyTempTable(gDatabase->GetZd_Result());
    QStringList conditions = fFilterList;
    conditions += u"Selected > 0"_s;
    for (const QStringList& deleted :
         {gResultStatus_Input->TimeDeleteList, gResultStatus_Input->ServiceDisplaceDelList}) {
        if (deleted.isEmpty()) continue;
        conditions += u"SystemId NOT IN ("_s + SqlNumberList(deleted) + u')';
        if (gProgramStatus.TestModus) gProgramStatus.DebugResultFilter += conditions.last();
    }
    const auto query = gDatabase->CreateQuery();
    query->Execute(gDatabase->GetTableEncryption()->PrepareSql(
        conditions, u"CREATE VIEW "_s + view + u" AS SELECT * FROM "_s + gDatabase->GetZd_Result()->GetTableName()));

    IQuery_Intf& results = *gDatabase->GetResultQuery();
    if (aFilterType == FtResult20) {  // only counted: the list stays until the user confirms
        query->Query(u"SELECT SystemId FROM "_s + view);
        SystemFilterCount = query->RecordCount();
        return;
    }
    if (aFilterType == FtResult21) {
        results.Close();
        gBroker->SetMessage(msgFormatResultList);  // gives the query its text again
    }
    SystemFilterCount = results.RecordCount();
    if (aFilterType == FtResult22) return;
    int& selected = gResultStatus_Input->SelectedSystemId;
    if (!results.Locate_DataSet(u"SystemID"_s, QString::number(selected))) {
        results.First();
        selected = results.Field_Get(u"SystemID"_s, u"-1"_s).GetAsInteger();
    }
    TDatabaseFunctions::SetImageTableMasterSources();
}

static QString ResultColumns() {
    const auto load = [](const QString& aStem, const QString& aName, const QString& aOnlyWhen = {}) {
        return u" CASE WHEN (%3(%1MAXABSCYCLE > %1EFFCYCLE) ) THEN %1MAXABSCYCLE ELSE %1EFFCYCLE END *100 AS %2"_s.arg(
            aStem, aName, aOnlyWhen);
    };
    return u" CASE  WHEN ( (MOT_TYP_MOTDAT = 1) AND (CTL_MODE_ = 1) )  THEN '~MotorServo_Abbr (~LowVoltage)'"
           " WHEN ( (MOT_TYP_MOTDAT = 1) AND (CTL_MODE_ = 0) )  THEN '~MotorStepper_Abbr'"
           " WHEN (MOT_TYP_MOTDAT = 2) THEN '~MotorServo_Abbr AC' WHEN (MOT_TYP_MOTDAT = 3) THEN '~MotorServo_Abbr DC'"
           " WHEN (MOT_TYP_MOTDAT = 4) THEN '~MotorLinear_Abbr' WHEN (MOT_TYP_MOTDAT = 5) THEN '~MotorServo_Abbr EC'"
           " END AS MotorTechnology "
           " , CASE  WHEN ( (GTR_I_GTRDAT > 0) AND (VPNB_I_MECHDATA > 0) ) THEN (GTR_I_GTRDAT * VPNB_I_MECHDATA)"
           " ELSE (1) END AS TOTALGEARRATIO , MRO_GTRDAT"
           " , MOT_SIZE_, Selected, DRV_Typ_MECHDATA, CTL_MODE_, Voltage_, ZYL_NAME_MECHDATA, MOT_NAME_MOTDAT"
           " , IMGID_MOTOR_, IMGID_AXIS_, IMGID_CONTROL_, ImageId_, TravelTime , ZYL_DURCH_MECHDATA AS Size_Axis"
           " , SystemId, ZYL_NR_ALLOCELK, MOUNT_NR_ALLOCELK, KUPP_NR_MOUNTING"
           " , MOT_NR_ALLOCELK, GTR_NR_ALLOCELK, CTRL_NR_ALLOCELK , iMessage AS SimuErrorCode , "_s +
           load(u"LOADFACTORAXIS"_s, u"LoadFactorAxisBar"_s, u" (ZYL_NR_ALLOCELK >0 ) AND "_s) + u',' +
           load(u"LOADFACTORMOTOR"_s, u"LoadFactorMotorBar"_s) + u',' +
           load(u"LOADFACTORCTRL"_s, u"LoadFactorCtrlBar"_s) +
           u" , _RANG_ALLOCELK AS RANG, NUMMER_ALLOCELK AS NUMMER, LFDCODE_ FROM "_s +
           gDatabase->GetResultFilterTempViewName();
}

void TAFILTER::CreateResultFilterView(bool aIsFormResultFilter, const QString& aHead) {
    fFilterList.clear();
    IQuery_Intf& results = *gDatabase->GetResultQuery();
    results.Execute(aHead + ResultColumns());
    results.SetSql(NumberResultView());
    ReselectSystem(aIsFormResultFilter);
}

QString TAFILTER::NumberResultView() {
    const QString list = gDatabase->GetResultTempTableName();
    gDatabase->DropTable(list);
    gDatabase->CreateQuery()->Execute(
        u" SELECT ROWNUM() AS SEQU_NO, t.* INTO "_s + list + u" FROM ( SELECT TOP 100 PERCENT rv.* FROM \""_s +
        gDatabase->GetResultFilterViewName() + u"\" rv ORDER BY RANG, LFDCODE_, CTL_MODE_, Voltage_) t"_s);
    return u"SELECT ROWNUM() AS "_s + gDatabase->GetResultGridPosFieldName() + u", rq.* FROM "_s + list + u" rq"_s;
}

// Projects of older versions don't say the voltage and control mode of their system. For servo motors both are known.
static void CompleteOlderSelection(TResultStatus& aStatus) {
    const QString motor =
        gDatabase->ReadSingleCompTableValue(u"MOTDAT"_s, u"MOT_NAME_MOTDAT"_s, aStatus.SelMotNr_AllocElk.toInt());
    if (!motor.contains(u"WNKA-AS") && !motor.contains(u"WNKC-AS")) return;
    const QString link =
        gDatabase->ReadSingleCompTableValue(u"CONTROL"_s, u"ZKS_CONTROL"_s, aStatus.SelControlNr_AllocElk.toInt());
    aStatus.SelMot_CtlMode = u"1"_s;
    aStatus.SelMot_Voltage = QString::number(gDataManager->ReadControllerVoltageAC(link.toDouble()));
}

void TAFILTER::ReselectSystem(bool aIsFormResultFilter) {
    IQuery_Intf& results = *gDatabase->GetResultQuery();
    SystemFilterCount = results.RecordCount();
    TResultStatus& status = *gResultStatus_Input;
    const QString unset = u"-1"_s;
    if (SystemFilterCount == 0) return;
    results.First();
    gHelpMessageData.Init();
    if (status.SelMotNr_AllocElk == unset) return;

    const bool isOlder =
        status.SelMot_Voltage == unset && status.SelMot_CtlMode == unset &&
        !QStringList{status.SelZylNr_AllocElk, status.SelMountNr_AllocElk, status.SelKuppNr_Mounting,
                     status.SelMotNr_AllocElk, status.SelGtrNr_AllocElk,   status.SelControlNr_AllocElk}
             .contains(unset);
    if (isOlder) CompleteOlderSelection(status);
    const auto chosen = gDatabase->CreateQuery();
    chosen->Query(
        u"SELECT SystemId FROM "_s + gDatabase->GetZd_Result()->GetTableName() +
            u" WHERE ZYL_NR_ALLOCELK = ? AND MOUNT_NR_ALLOCELK = ? AND KUPP_NR_MOUNTING  = ?"
            " AND MOT_NR_ALLOCELK   = ? AND GTR_NR_ALLOCELK   = ? AND CTRL_NR_ALLOCELK  = ?"
            " AND Voltage_          = ? AND CTL_Mode_         = ?"_s,
        {status.SelZylNr_AllocElk, status.SelMountNr_AllocElk, status.SelKuppNr_Mounting, status.SelMotNr_AllocElk,
         status.SelGtrNr_AllocElk, status.SelControlNr_AllocElk, status.SelMot_Voltage, status.SelMot_CtlMode});
    const QString system = chosen->Field_Get(u"SystemId"_s).GetAsString();
    if (chosen->RecordCount() == 0) {
        if (isOlder && !gProjectDataManager->IsModifiedLoadedProject() && status.SelZylNr_AllocElk.toInt() >= 0)
            gHelpMessages->CreateHelpMessageResults(RhProjectGone, -1);
    } else if (!aIsFormResultFilter) {
        if (results.Locate_DataSet(u"SystemId"_s, system)) {
            if (status.SelectedSystemId == -1) status.SelectedSystemId = system.toInt();
        } else if (!gDataManager->IsModifiedSimuInput() && gProductFilter_Res->IsOptSizesAxis) {
            gHelpMessages->CreateHelpMessageResults(RhPreviousGone, system.toInt());
        }
    }
    if (!gHelpMessageData.MessageText.isEmpty()) ShowWarning(gHelpMessageData.MessageText);
}

// Motor sizes are codes such as "60-M-LS": flange, length, winding. They sort in this order, the flange as a number.
static QString MotorSizeOrder() {
    return u"CONVERT(Mot_Size_, SQL_INTEGER) * 100 + instr('SMLH', substr(Mot_Size_, instr(Mot_Size_, '-') + 1, 1)) * "
           u"10"
           " + instr('LS LV HS HV', substr(Mot_Size_, -2)) / 3"_s;
}

void TAFILTER::ResultSortSQL(const QString& aSortFieldName, bool aAscending) {
    const bool isMotorSize = aSortFieldName == u"Mot_Size_";
    QString sql = u"SELECT TOP 100 PERCENT rt.* "_s +
                  (isMotorSize ? u", "_s + MotorSizeOrder() + u" AS MotSize_CONV"_s : QString()) + u" FROM "_s +
                  gDatabase->GetResultTempTableName() + u" rt ORDER BY "_s +
                  (isMotorSize ? u"MotSize_CONV"_s : aSortFieldName);
    if (!aAscending) sql += u" DESC "_s;
    if (aSortFieldName.compare(u"SEQU_NO", Qt::CaseInsensitive) != 0) sql += u", SEQU_NO"_s;
    gDatabase->GetResultQuery()->Query(u"SELECT ROWNUM() AS "_s + gDatabase->GetResultGridPosFieldName() +
                                       u", rq.* FROM ("_s + sql + u") rq"_s);
}
