// The parts list of the selected system.
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "input/TCOMMONINPUTMANAGER.h"
#include "results/ResultTables.h"
#include "views/GuiProcedures.h"
#include "views/MainPages.h"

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

void TCOMMONINPUTMANAGER::CreatePartsListHandling() {
    LocateSelectedSystemResult();
    MaterialsList();
    fMaterialsList->KeepChoices();
    fMaterialsList->Reset();
    gBroker->SetMessage(msgCreatePartsList);
    gBroker->SetMessage(msgMarkProjectAccessories);
}
