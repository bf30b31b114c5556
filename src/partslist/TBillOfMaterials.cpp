#include "partslist/TBillOfMaterials.h"

#include "core/Texts.h"

using namespace Qt::Literals::StringLiterals;
using enum TPartsListComponent;

std::shared_ptr<IPartsListItem> TBillOfMaterials::ItemFromPartslist(TPartsListComponent aPart,
                                                                    TAccessoriesFamily aAccType) const {
    for (const auto& item : List())
        if (item->TypeOfComponent == aPart && (aPart != PcAccessory || item->ac_AccessoriesFamily == aAccType))
            return item;
    return nullptr;
}

bool TBillOfMaterials::ItemFromPartslist(const QString& aPartNr) const {
    return std::any_of(List().begin(), List().end(), [&](const auto& aItem) { return aItem->PartNo == aPartNr; });
}

std::shared_ptr<IPartsListItem> TBillOfMaterials::PartsListContains_Included(TPartsListComponent aPart,
                                                                             TAccessoriesFamily aAccType) const {
    auto found = ItemFromPartslist(aPart, aAccType);
    const auto searchIn = [&](TPartsListComponent aOwner) {
        const auto owner = found ? nullptr : ItemFromPartslist(aOwner);
        if (owner) found = owner->PartsListItemContains(aPart);
    };
    if (aPart == PcControl || aPart == PcGear) searchIn(PcMotor);
    if (aPart == PcControl || aPart == PcGear || aPart == PcMotor || aPart == PcMountingKit) searchIn(PcAxis);
    return found;
}

bool TBillOfMaterials::IsSystemWithStepperOrOrvane() const {
    const auto motor = PartsListContains_Included(PcMotor);
    return motor && motor->IsStepperOrOrvane();
}
bool TBillOfMaterials::IsSystemWithStepper() const {
    const auto motor = PartsListContains_Included(PcMotor);
    return motor && motor->IsStepper();
}
bool TBillOfMaterials::IsSystemWithOrvane() const {
    const auto motor = PartsListContains_Included(PcMotor);
    return motor && motor->IsOrvane();
}
TProductFamilyType TBillOfMaterials::GetProductFamilyType_Motor() const {
    const auto motor = PartsListContains_Included(PcMotor);
    return motor ? motor->ProductFamilyType() : TProductFamilyType::MtNone;
}

void TBillOfMaterials::SetOrderLength(double aValue) {
    const auto axis = ItemFromPartslist(PcAxis);
    if (!axis) return;
    axis->OrderLength.Value = aValue;
    if (const auto guide = ItemFromPartslist(PcExternalGuide)) guide->OrderLength.Value = aValue;
}

// --- validity

bool TBillOfMaterials::IsValid() const {
    return Count() > 0 && std::all_of(List().begin(), List().end(), [](const auto& aItem) {
               return aItem->IsPartNoValid() ? aItem->IsQuantityValid() : aItem->TypeOfComponent == PcBrakeResistor;
           });
}

// What the catalogue doesn't have is made to order: nothing is left to choose.
std::shared_ptr<IPartsListItem> TBillOfMaterials::GetOpenPart() const {
    for (const auto& item : List()) {
        const bool isSpecial = !item->IsVantoCataloguePart || item->TypeOfComponent == PcBrakeResistor;
        if (!item->IsQuantityValid() || !(item->IsPartNoValid() || isSpecial)) return item;
    }
    return nullptr;
}

// --- texts

QString TBillOfMaterials::GetPartNumberByOrderCode(const QString& aOrderCode) const {
    if (aOrderCode.isEmpty()) return {};
    for (const auto& item : List())
        if (item->OrderCode().startsWith(aOrderCode.left(4))) return item->getPartNumberIncludingOptions();
    return {};
}

QString TBillOfMaterials::GetPartsListDataAsCSV(QChar aSeparator) const {
    const auto field = [&](const QString& aText) {
        return aText.contains(aSeparator) ? u'"' + QString(aText).replace(u'"', u"\"\""_s) + u'"' : aText;
    };
    QStringList lines;
    for (const auto& item : List())
        lines += QStringList{field(item->PartNo), item->Quantity, field(item->OrderCode())}.join(aSeparator);
    return lines.join(LineBreak);
}

// --- accessories

void TBillOfMaterials::DeleteByUser(std::shared_ptr<IPartsListItem> aItem) {
    if (aItem->TypeOfComponent == PcAccessory && aItem->ac_MainComponent == PcNone) fDeleted += aItem;
    Remove(aItem);
}

void TBillOfMaterials::SetAside(std::shared_ptr<IPartsListItem> aItem) {
    Remove(aItem);
    fSetAside += std::move(aItem);
}

QStringList TBillOfMaterials::GetAccessories() const {
    QStringList lines;
    const auto add = [&](const IPartsListItem& a, const QString& aParent) {
        lines += u"%1<>%2=%3<>%4"_s.arg(a.PartNo, a.Quantity, a.OrderCode(), aParent);
    };
    for (const auto& item : WithSetAside()) {
        if (item->TypeOfComponent != PcAccessory) continue;
        const bool isOfDrive = item->ac_MainComponent == PcMotor || item->ac_MainComponent == PcControl;
        add(*item, NameOf(isOfDrive ? PcMotorController : item->ac_MainComponent));
    }
    for (const auto& item : fDeleted)
        if (!ItemFromPartslist(item->PartNo)) add(*item, Deleted);  // else the user has taken it again
    return lines;
}
