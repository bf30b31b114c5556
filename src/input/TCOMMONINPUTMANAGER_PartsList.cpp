// The parts list of the selected system, and the inputs of its page.
#include <QClipboard>
#include <QGuiApplication>
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "database/IADSDatabase.h"
#include "input/TCOMMONINPUTMANAGER.h"
#include "interfaces/IDialogs.h"
#include "model/TPartsListData.h"
#include "model/TResultStatus.h"
#include "partslist/OrderCodeSelection.h"
#include "results/ResultTables.h"
#include "views/GuiProcedures.h"
#include "views/MainPages.h"
#include "views/PartsListFrames.h"
#include "views/ResultFrames.h"

using namespace Qt::Literals::StringLiterals;

IPartslistMgr& TCOMMONINPUTMANAGER::MaterialsList() {
    if (!fMaterialsList) {
        fMaterialsList = std::make_unique<TPartslistMgr>();
        fMaterialsList->Observer_DeletePartsListItem.attach(this, ClearPartsListGrid);
        fMaterialsList->Observer_UpdateOrdercodeWithLength.attach(this, NotifyPartsListChanged);
        fMaterialsList->Observer_CreatePartsList.attach(this, [] {
            UpdateResultDependentPages();
            ShowPendingHelpMessage();
        });
    }
    return *fMaterialsList;
}

// ---- another system, or the same one anew

// Stores by what the system is found again among other results, and in a project file.
static bool IsSameSystem() {
    using S = TResultStatus;
    const std::pair<QString S::*, QString> numbers[] = {{&S::SelZylNr_AllocElk, u"ZYL_NR_ALLOCELK"_s},
                                                        {&S::SelMountNr_AllocElk, u"MOUNT_NR_ALLOCELK"_s},
                                                        {&S::SelKuppNr_Mounting, u"KUPP_NR_MOUNTING"_s},
                                                        {&S::SelMotNr_AllocElk, u"MOT_NR_ALLOCELK"_s},
                                                        {&S::SelGtrNr_AllocElk, u"GTR_NR_ALLOCELK"_s},
                                                        {&S::SelControlNr_AllocElk, u"CTRL_NR_ALLOCELK"_s},
                                                        {&S::SelMot_Voltage, u"Voltage_"_s},
                                                        {&S::SelMot_CtlMode, u"CTL_Mode_"_s}};
    bool isSame = true;
    for (const auto& [number, column] : numbers) {
        const QString value = gDatabase->GetZd_Result()->Field_Get(column).GetAsString();
        QString& stored = *gResultStatus_Input.*number;
        isSame = isSame && stored == value;
        stored = value;
    }
    return isSame;
}

// What the user has chosen for the system stays with it.
void TCOMMONINPUTMANAGER::CreatePartsListHandling() {
    LocateSelectedSystemResult();
    TPartsListData& data = *gPartsListData_Input;
    if (!IsSameSystem()) {
        ClearOrderCodeSelections();
        data.Accessories_Loaded.clear();
        data.InitialiseCableLengths = true;
    } else if (gPartsList->Count() > 0) {
        data.Accessories_Loaded = gPartsList->GetAccessories();
    } else {
        InitOrderCodeOptionNames();  // of a project
    }
    MaterialsList();
    fMaterialsList->Reset();
    gBroker->SetMessage(msgCreatePartsList);
    gBroker->SetMessage(msgMarkProjectAccessories);
}

// ---- its page

static bool IsAccessoriesPage() {
    return gPartsListData_Input->KindOfPartsList != TAvailablePagePartsList::PtShowPartsList;
}

// What can be done with the clicked cell of an item: part number and order code can be copied, an accessory deleted.
static void PreparePopUpMaterialsList(TVantoGrid& aGrid, const std::shared_ptr<IPartsListItem>& aItem, int aPartNoCol,
                                      int aOrderCodeCol) {
    auto* page = dynamic_cast<TFrameMainPartsList*>(gMainFrame.data());
    if (!page) return;
    const auto wire = [](QAction& aAction, bool aIsVisible, std::function<void()> aDo) {
        aAction.disconnect();
        aAction.setVisible(aIsVisible);
        QObject::connect(&aAction, &QAction::triggered, &aAction, std::move(aDo));
    };
    const int col = aGrid.Col();
    wire(page->Copy1, col == aPartNoCol || col == aOrderCodeCol, [aItem, isPartNo = col == aPartNoCol] {
        QGuiApplication::clipboard()->setText(isPartNo ? aItem->PartNo : aItem->OrderCode());
    });
    const bool isDeletable = !IsAccessoriesPage() && aItem->TypeOfComponent == TPartsListComponent::PcAccessory;
    wire(page->deleteAccessory1, isDeletable, [aItem] { PartslistMgr().DeletePartslistItem(aItem); });
    aGrid.PopupMenu = &page->PopUpMenuDelete;
}

void TCOMMONINPUTMANAGER::WirePartsList(TFramePartsListShow& aPage) {
    aPage.fg_PartsListGrid.OnExecuteCellSelect = [&grid = aPage.fg_PartsListGrid] {
        if (grid.SelectedRow() < 1) return;
        PartslistMgr().SetSelectedRow(grid.SelectedRow());
        constexpr int partNo = 1, orderCode = 4;
        if (const auto item = PartslistMgr().GetSelectedItem())
            PreparePopUpMaterialsList(grid, item, partNo, orderCode);
        gBroker->SetMessage(msgUpdatePartsListPage);
    };
    aPage.fg_OrderCodeOptionsGrid.OnExecuteCellSelect = [this, &grid = aPage.fg_OrderCodeOptionsGrid] {
        OrderCodeOptionsSelection(grid.GetTextValue(0, grid.SelectedRow()), grid.GetTextValue(1, grid.SelectedRow()));
    };
}

void TCOMMONINPUTMANAGER::WireAccessories(TFrameAccessories& aPage) {
    constexpr int check = 0, partNo = 2, quantity = 3, orderCode = 5;
    TVantoGrid& grid = aPage.fg_AccessoriesGrid;
    // Shows the former quantity again when the new one is none.
    const auto saveQuantity = [&grid] {
        const int row = PartslistMgr().EnableFilterAndGetSelectedRow() + 1;
        const auto accessory = PartslistMgr().GetSelectedItem();
        if (!accessory || row >= grid.RowCount()) return;
        PartslistMgr().SetQuantity(*accessory, grid.GetTextValue(quantity, row));
        grid.SetCellObjectText(quantity, row, accessory->Quantity);
    };
    grid.OnExitGridExt = saveQuantity;
    grid.OnExecuteCellSelect = [&grid, saveQuantity] {
        const int row = grid.SelectedRow();
        if (row < 1) return;
        const bool isSameRow = row == PartslistMgr().EnableFilterAndGetSelectedRow() + 1;
        grid.SetEditing(false);
        saveQuantity();
        if (isSameRow && grid.Col() == quantity) return grid.SetEditing(true);
        PartslistMgr().SetSelectedRow(row);
        const auto accessory = PartslistMgr().GetSelectedItem();
        if (!accessory) return;
        PreparePopUpMaterialsList(grid, accessory, partNo, orderCode);
        const bool isWanted = grid.GetCheckboxValue(check, row);
        if (!accessory->PartNo.isEmpty() && isWanted != gPartsList->ItemFromPartslist(accessory->PartNo)) {
            gBroker->SetMessage(msgMarkAccessory);
            if (isWanted && accessory->HasAccessories) gBroker->SetMessage(msgResetAccessories);  // with its own ones
        }
        gBroker->SetMessage(msgUpdatePartsListPage);
        gBroker->SetMessage(msgRefilterAccessories);
    };
    aPage.fg_AccessoriesFilteredGrid.OnExecuteCellSelect = [this, &options = aPage.fg_AccessoriesFilteredGrid] {
        OrderCodeOptionsSelection(options.GetTextValue(0, options.SelectedRow()),
                                  options.GetTextValue(1, options.SelectedRow()));
    };
}

void TCOMMONINPUTMANAGER::OrderCodeOptionsSelection(const QString& aPartNo, const QString& aOrderCode) {
    const auto item = PartslistMgr().GetSelectedItem();
    if (!item) return;
    if (item->OrderCodeOptionsList_Filter.isEmpty())
        return gDialogs->ShowWarning(u"~ShopExport_7 ~options ~notAvailable => ~ShopExport_7 ~error"_s);
    const bool isAccessory = IsAccessoriesPage();
    const auto isChosen = [&](const std::shared_ptr<IPartsListItem>& aOption) {
        const bool isDetailed = isAccessory || item->IsJQX();
        return aOption->PartNo == aPartNo &&
               (isDetailed ? aOption->OrderCode() : aOption->OrderCodeSapQuzar) == aOrderCode;
    };
    const auto option = std::ranges::find_if(item->OrderCodeOptions, isChosen);
    if (option == item->OrderCodeOptions.end()) return;
    PartslistMgr().ReplacePartsListItemWith(*item, **option, isAccessory);
    if (!isAccessory) gBroker->SetMessage(msgCheckAccessories);
    gBroker->SetMessage(msgUpdatePartsListPage);
    if (isAccessory) gBroker->SetMessage(msgRefilterAccessories);
}
