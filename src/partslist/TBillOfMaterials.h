#pragma once

#include "core/TAGenericList.h"
#include "partslist/TPARTSLISTITEM.h"

// The parts list of the selected system. Searches find the first item that fits, or null.
class TBillOfMaterials : public TAGenericList<std::shared_ptr<IPartsListItem>> {
public:
    // aAccType counts for accessories only.
    std::shared_ptr<IPartsListItem> ItemFromPartslist(TPartsListComponent aPart,
                                                      TAccessoriesFamily aAccType = TAccessoriesFamily::TNone) const;
    bool ItemFromPartslist(const QString& aPartNr) const;
    // Also inside an axis, a drive package or a motor.
    std::shared_ptr<IPartsListItem> PartsListContains_Included(
        TPartsListComponent aPart, TAccessoriesFamily aAccType = TAccessoriesFamily::TNone) const;

    bool TorqueSpeedDiagramAvailable() const { return true; }
    bool IsSystemWithActuator() const { return ItemFromPartslist(TPartsListComponent::PcAxis) != nullptr; }
    bool IsSystemWithStepperOrOrvane() const;
    bool IsSystemWithStepper() const;
    bool IsSystemWithOrvane() const;
    TProductFamilyType GetProductFamilyType_Motor() const;

    void SetOrderLength(double aValue);  // m, of the axis and its external guide

    bool IsValid() const;                                 // every item can be ordered
    std::shared_ptr<IPartsListItem> GetOpenPart() const;  // one whose options or quantity are still to be chosen
    QString GetPartNumberByOrderCode(const QString& aOrderCode) const;  // by its first four characters
    // "part number;quantity;order code", CR LF between; quoted where a text holds the separator.
    QString GetPartsListDataAsCSV(QChar aSeparator = u';') const;

    // What a part always needs stays deleted when the list is built again.
    void DeleteByUser(std::shared_ptr<IPartsListItem> aItem);
    // Taken by the user, but needed only while the components of a drive package are listed one by one.
    void SetAside(std::shared_ptr<IPartsListItem> aItem);
    TPARTSLISTITEM::TList WithSetAside() const { return List() + fSetAside; }
    void Reset() {
        TAGenericList::Reset();
        fDeleted.clear();
        fSetAside.clear();
    }
    static inline const QString Deleted = QStringLiteral("Deleted");  // stands for its parent in the next list
    QStringList GetAccessories() const;                               // as TPartsListData::Accessories_Loaded

private:
    TPARTSLISTITEM::TList fDeleted, fSetAside;
};
using IPartsList = TBillOfMaterials;
inline std::unique_ptr<IPartsList> gPartsList;
