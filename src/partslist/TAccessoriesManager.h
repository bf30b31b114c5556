#pragma once

#include "database/IDataset_Intf.h"
#include "partslist/TAccessoriesList.h"
#include "partslist/TBillOfMaterials.h"

// Gathers the accessories that fit the selected system into the table ZD_ACCTMP, a row for each with its features, and
// makes the lists of the accessories pages from it.
class TAccessoriesManager {
public:
    void Reset();
    void CreateAccessories(IPartsList& aPartsList);
    void CheckIfAccessoryIsInvalid();
    bool CheckIfOnlyOneAccessoryWithBNN(const QString& aBNN) const;
    bool AddToAccessoriesList();
    void EmptyTableZD_ACCTMP();
    bool AccessoryStillAvailable(const QString& aPartNumberAcc) const;
    bool AccessoriesExistForPart(const QString& aPartNr) const;
    bool AccessoriesInZD_ConnParts();
    QString GetAccAmountFromPartsList(const IPartsListItem& aItem) const;
    static TAccessoriesFamily GetAccFamily(const QString& aBNN);
    static std::shared_ptr<IPartsListItem> CopyToNewPartsListItem(const IPartsListItem& aItem);

    TAccessoriesList AccessoriesListAxis, AccessoriesListMotor;
    TAccessoriesList& SelectedAccessoriesList();  // of the page that is shown
};
using IAccessoriesManager = TAccessoriesManager;
