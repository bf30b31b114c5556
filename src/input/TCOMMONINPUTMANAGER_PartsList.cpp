// The parts list of the selected system.
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "database/IADSDatabase.h"
#include "input/TCOMMONINPUTMANAGER.h"
#include "model/TPartsListData.h"
#include "model/TResultStatus.h"
#include "partslist/OrderCodeSelection.h"
#include "results/ResultTables.h"
#include "views/GuiProcedures.h"
#include "views/MainPages.h"

using namespace Qt::Literals::StringLiterals;

IPartslistMgr& TCOMMONINPUTMANAGER::MaterialsList() {
    if (!fMaterialsList) {
        fMaterialsList = std::make_unique<TPartslistMgr>();
        for (auto* observer :
             {&fMaterialsList->Observer_DeletePartsListItem, &fMaterialsList->Observer_UpdateOrdercodeWithLength})
            observer->attach(this, [] { gBroker->SetMessage(msgUpdatePartsListPage); });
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
