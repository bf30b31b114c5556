#include "partslist/PartsListActions.h"

#include <QClipboard>
#include <QGuiApplication>
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TBusyCursor.h"
#include "database/TDatabaseFunctions.h"
#include "model/TPartsListData.h"
#include "partslist/PartsListExport.h"
#include "partslist/TPartslistMgr.h"

static void CreatePartsList(const TMessage&) {
    const TBusyCursor busy;
    if (gPartsList->Count() == 0) PartslistMgr().CreatePartsList();
}

static void SetStrokeReserve(const TMessage& a) {  // m, at each end
    const auto axis = gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis);
    if (!axis) return;
    axis->StrokeReserve.Value = 2 * a.Value;
    axis->StrokeReserveSetByInput = true;
}

void AddPartsListActions() {
    constexpr int csv = 1;
    gBroker->Actions.insert({
        {msgCreatePartsList, CreatePartsList},
        {msgSetStrokeReserve, SetStrokeReserve},
        {msgExportPartsList,
         [](auto& a) {
             if (a.Whole() == csv) ExportPartsListToCsv();
         }},
        {msgCopyPartsList,  // tabs: a spreadsheet puts the fields into cells
         [](auto&) {
             if (!HasWrongLength()) QGuiApplication::clipboard()->setText(gPartsList->GetPartsListDataAsCSV(u'\t'));
         }},
        {msgMarkAccessory, [](auto&) { PartslistMgr().MarkAccessoriesListItem(); }},
        {msgMarkProjectAccessories,
         [](auto&) {
             if (PartslistMgr().MarkAccessoriesListItemFromProject()) gPartsListData_Input->Accessories_Loaded.clear();
         }},
        {msgResetAccessories,
         [](auto&) {
             TDatabaseFunctions::CreateAndIsEmptyTempTable(gDatabase->GetZD_ACCTMP());
             PartslistMgr().CreateAccessories();
         }},
    });
}
