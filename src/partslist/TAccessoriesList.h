#pragma once

#include "core/TAGenericList.h"
#include "partslist/TPARTSLISTITEM.h"

// The accessories that fit a part of the selected system, and how their page narrows them down. An accessory stands for
// all variants that differ in features only: they are its order-code options.
class TAccessoriesList : public TAGenericList<std::shared_ptr<IPartsListItem>> {
public:
    void ToggleFilterDisabled() { FilterDisabled = !FilterDisabled; }

    int SystemId = -1;                    // that it was filled for
    int IdOfAccessoryFilterCombobox = 0;  // bits of the lists that take part: 1 connection, 2 cable length, 16 supply
    int SelectedFilterItemIndex = -1;
    bool FilterDisabled = false;
    QStringList ElectricalConnection, CableLength, CableAttribute, MaterialsNote, PrimarySupply;  // to choose from
};
using IAccessoriesList = TAccessoriesList;
