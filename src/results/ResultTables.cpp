#include "results/ResultTables.h"

#include "database/TDatabaseFunctions.h"
#include "interfaces/IAFilterInputMgr.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IPartslistMgr.h"
#include "model/TMotionTask.h"
#include "model/TResultStatus.h"
#include "partslist/TBillOfMaterials.h"

using namespace Qt::Literals::StringLiterals;

bool IsResultAvailable() {
    return gDatabase->GetZd_Result()->GetActive() && gDatabase->GetResultQuery()->GetActive() &&
           gDatabase->GetResultQuery()->RecordCount() > 0;
}

bool LocateSelectedSystem(IDataset_Intf& aResults) {
    return TDatabaseFunctions::LocateSystem(aResults, gResultStatus_Input->SelectedSystemId);
}

IField_Intf ListedValue(const QString& aColumn) {
    IQuery_Intf& list = *gDatabase->GetResultQuery();
    LocateSelectedSystem(list);
    return list.Field_Get(aColumn);
}

bool LocateSelectedSystemResult() {
    if (!IsResultAvailable()) return true;
    ResetImageTableMasters();
    gDatabase->MasterSourceIsResult();
    const bool isFound = LocateSelectedSystem(*gDatabase->GetZd_Result());
    return !isFound || !IsRotary();
}

void MarkForComparison(const QString& aSystemId, bool aIsMarked) {
    constexpr int notMarked = 1, marked = 2;
    for (const QString& table : {gDatabase->GetZd_Result()->GetTableName(),  // the list is a copy of the results
                                 gDatabase->GetResultTempTableName()})
        gDatabase->CreateQuery()->Execute(u"UPDATE %1 SET Selected = ? WHERE SystemId = ?"_s.arg(table),
                                          {aIsMarked ? marked : notMarked, aSystemId});
}

int ResultCompare_Count() {
    const auto count = gDatabase->CreateQuery();
    count->Query(
        u"SELECT COUNT(*) AS SelectedCount FROM %1 WHERE Selected=2"_s.arg(gDatabase->GetResultTempTableName()));
    return count->Field_Get(u"SelectedCount"_s, u"0"_s).GetAsInteger();
}

// --- pictures

void ResetImageTableMasters() {
    for (auto* table : {gDatabase->GetZD_IMGAXIS(), gDatabase->GetZD_IMGMOTOR(), gDatabase->GetZD_IMGCONTROL()})
        table->Master_Reset();
}

static int ImageId(const QString& aColumn) {
    IZD_Result& results = *gDatabase->GetZd_Result();
    return LocateSelectedSystem(results) ? results.Field_Get(aColumn, u"-1"_s).GetAsInteger() : -1;
}
int GetImgIdAxis() { return ImageId(u"IMGID_AXIS_"_s); }
int GetImgIdMotor() { return ImageId(u"IMGID_MOTOR_"_s); }
int GetImgIdControl() { return ImageId(u"IMGID_CONTROL_"_s); }

void WriteReportImage(const QVariant& aImage, const QString& aField) {
    gDatabase->GetZD_ReportImages()->First();
    gDatabase->GetZD_ReportImages()->Field_Set(aField, aImage);
}

// --- resets

void EmptyKennArrayTable() { gDatabase->GetZD_KennArray()->EmptyTable(); }

void EmptySystemLists() {
    gResultStatus_Input->TimeDeleteList.clear();
    gResultStatus_Input->ServiceDisplaceDelList.clear();
    gCommonInputManager->MaterialsList().UndefinedOrdercodeList().clear();
    gCommonInputManager->MaterialsList().DistanceToCenterOfMassList().clear();
}

void ResetResultsForNewProject() {
    gResultFilterInputManager.reset();
    EmptySystemLists();
    gPartsList->Reset();
    for (IDataset_Intf* dataset : {static_cast<IDataset_Intf*>(gDatabase->GetZDQuery()),
                                   static_cast<IDataset_Intf*>(gDatabase->GetResultQuery()),
                                   static_cast<IDataset_Intf*>(gDatabase->GetZd_Result()),
                                   static_cast<IDataset_Intf*>(gDatabase->GetAccessoriesQuery()),
                                   static_cast<IDataset_Intf*>(gDatabase->GetZdPropCodeQuery()),
                                   static_cast<IDataset_Intf*>(gDatabase->GetSqlWorkerQuery())})
        dataset->Close();
    gDatabase->CleanTempTables(true);
}
