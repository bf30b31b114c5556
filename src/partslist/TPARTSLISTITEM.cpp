#include "partslist/TPARTSLISTITEM.h"

#include "core/ILogging.h"
#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "partslist/TOrderCodeReader.h"

using namespace Qt::Literals::StringLiterals;
using enum TPartsListComponent;

static const QString StrokePlace = u"%%"_s;

TPARTSLISTITEM::TPARTSLISTITEM(TUnitOfMeasure aUnitOfMeasure)
    : OrderLength(10, aUnitOfMeasure), StrokeReserve(10, aUnitOfMeasure), fUnitOfMeasure(aUnitOfMeasure) {}

// --- order codes

QString TPARTSLISTITEM::ReplaceStrokePlaceholder(QString aValue) const {
    const qint64 stroke = RoundHalfAwayFromZero(OrderLength.Value * 1000);
    return stroke > 0 ? aValue.replace(StrokePlace, QString::number(stroke)) : aValue.remove(u'-' + StrokePlace);
}

QString TPARTSLISTITEM::AdaptAxisOrderCode(QString aValue) const {
    const QString externalGuide = u"VCRA"_s;
    if (AreMinMaxStrokesEqual() && MaxHub > 0) aValue.replace(u'-' + StrokePlace, u'-' + QString::number(MaxHub));
    aValue = ReplaceStrokePlaceholder(aValue);
    if (const auto guide = aValue.indexOf(externalGuide); guide >= 0) aValue.truncate(guide + externalGuide.size());
    return aValue;
}

void TPARTSLISTITEM::SetOrderCode(const QString& aValue) {
    fOrderCode = TypeOfComponent == PcExternalGuide ? ReplaceStrokePlaceholder(aValue) : aValue;
}

void TPARTSLISTITEM::SetOrderCodeResultCaption(const QString& aValue) {
    fOrderCodeResultCaption = IsAxis()                             ? AdaptAxisOrderCode(aValue)
                              : TypeOfComponent == PcExternalGuide ? ReplaceStrokePlaceholder(aValue)
                                                                   : aValue;
}

QString TPARTSLISTITEM::ShownOrderCode() const {
    constexpr int axis = 10;
    if (IsAxis() && !IsVantoCataloguePart) return TOrderCodeReader::UpdateNonDefaultOrdercode(axis, fOrderCode);
    return fOrderCodeResultCaption.isEmpty() ? fOrderCode : fOrderCodeResultCaption;
}

// --- product family

TProductFamilyType TPARTSLISTITEM::CreateProductFamily(const QString& aTypeCode) const {
    switch (QuzarTab) {
        case QzActuator:
            return GetAxisProductFamilyType(aTypeCode, true);
        case QzMotor:
            return GetMotorProductFamilyType(aTypeCode, true);
        case QzGear:
            return GetGearProductFamilyType(aTypeCode);
        case QzController:
            return GetControllerProductFamilyType(aTypeCode, true);
        case QzMountingKit:
            return GetMountingKitFamilyType(aTypeCode);
        case QzBrakeResistor:
            return GetAccessoryFamilyType(aTypeCode);
        case QzExternalGuide:
            return GetExtGuideFamilyType(aTypeCode);
        case QzJqx:
            return GetJqxProductFamilyType(aTypeCode);
        case QzNone:
            return TProductFamilyType::IsAnTreloAccessory;
        default:
            CheckProductFamilyTypeFound(aTypeCode, TProductFamilyType::NoProductFamilyDefined);
            return TProductFamilyType::NoProductFamilyDefined;
    }
}

void TPARTSLISTITEM::setProductFamilyType(TProductFamilyType aValue) {
    fProductFamilyType = aValue;
    if (IsAxis()) StrokeCalcType = GetStrokeCalcTypeOfFamily();
}
void TPARTSLISTITEM::setProductFamilyType_String(const QString& aTypeCode) {
    setProductFamilyType(CreateProductFamily(aTypeCode));
}
QString TPARTSLISTITEM::ProductFamilyType_String() const { return ProductFamilyTypeToStr(fProductFamilyType); }

TStrokeCalcType TPARTSLISTITEM::GetStrokeCalcTypeOfFamily() const {
    using enum TProductFamilyType;
    if (AreMinMaxStrokesEqual()) return TStrokeCalcType::ScMinStrokeEqMaxStroke;
    switch (fProductFamilyType) {
        case AxKJT:
        case AxKZVA:
        case AxKJTA:
        case AxVXJA:
            return TStrokeCalcType::ScStrokeResInDesign;
        case AxVRZ:
        case AxVYBA:
        case AxVYBC:
            return TStrokeCalcType::ScStrokeResSeparateProp;
        default:
            return TStrokeCalcType::ScNone;
    }
}

// --- questions

const IPartsListItem* TPARTSLISTITEM::Motor() const {
    if (TypeOfComponent == PcMotor) return this;
    return IsAxis() ? PartsListItemContains(PcMotor).get() : nullptr;
}
bool TPARTSLISTITEM::IsStepperOrOrvane() const { return Motor() && Motor()->MotorType == u'1'; }
bool TPARTSLISTITEM::IsStepper() const { return IsStepperOrOrvane() && Motor()->StepperMode == u'0'; }
bool TPARTSLISTITEM::IsOrvane() const { return IsStepperOrOrvane() && Motor()->StepperMode == u'1'; }

QString TPARTSLISTITEM::GetMotorDesignation() const {
    return TypeOfComponent == PcMotor ? GetMotorDesignationByTypeChar(MotorType) : QString();
}

QString TPARTSLISTITEM::GuideDesignation() const {
    return TProductTranslations::GetGuideTranslation(QChar(u'0' + DrvTyp.GuideTechnology()));
}
QString TPARTSLISTITEM::GetActuatorDesignation() const {
    if (!IsAxis() || IsJQX()) return {};
    const QString type = DrvTyp.Code().leftJustified(2);
    return GetActuatorDesignationByTypeChars(type[0], type[1]);
}
QString TPARTSLISTITEM::GetJQXDesignation() const { return IsJQX() ? GetJqxDesignationKey() : QString(); }

std::shared_ptr<IPartsListItem> TPARTSLISTITEM::PartsListItemContains(TPartsListComponent aPart) const {
    for (const auto& item : ContainedItemsList)
        if (item->TypeOfComponent == aPart) return item;
    return nullptr;
}
QString TPARTSLISTITEM::getPartNumberIncludingOptions() const { return IsPartNoValid() ? PartNo : FirstOptionPartNo(); }
QString TPARTSLISTITEM::getPartNumberFromIncludedParts(TPartsListComponent aPart) const {
    const auto part = PartsListItemContains(aPart);
    return part ? part->getPartNumberIncludingOptions() : QString();
}

// --- order-code options

void TPARTSLISTITEM::WriteOrderCodeOption(const std::shared_ptr<IPartsListItem>& aOrderCodeOption,
                                          const QString& aConfig, const QString& aPartNo, const QString& aTypecode,
                                          int aId) {
    IPartsListItem& option = *aOrderCodeOption;
    if (QuzarTab != QzJqx) option.Config = aConfig.toInt();
    if (QuzarTab != QzActuator) option.NummerSapQuzar = aId;
    option.PartNo = aPartNo;
    option.OrderCodeSapQuzar = aTypecode;
    option.TypeOfComponent = TypeOfComponent;
    option.QuzarTab = QuzarTab;
    option.QuzarDb = QuzarDb;
    option.MinHub = MinHub;
    option.MaxHub = MaxHub;
    option.DriveStroke = DriveStroke;
    option.DrvTyp = DrvTyp;
    option.setProductFamilyType(fProductFamilyType);
    option.StrokeReserveIntegrated = StrokeReserveIntegrated;
    option.StrokeReserve.Value = StrokeReserve.Value;
    option.OrderLength.Value = OrderLength.Value;
    option.MotorType = MotorType;
    option.StepperMode = StepperMode;
    OrderCodeOptions.append(aOrderCodeOption);
}

void TPARTSLISTITEM::removeKMATWhensameFEHA() {
    constexpr int Configurable = 1;
    if (OrderCodeOptions.size() < 2) return;
    QHash<QString, int> counts;  // by type code
    for (const auto& option : std::as_const(OrderCodeOptions)) ++counts[option->OrderCodeSapQuzar];
    for (auto i = OrderCodeOptions.size() - 1; i >= 0; --i) {
        int& count = counts[OrderCodeOptions[i]->OrderCodeSapQuzar];
        if (count < 2 || OrderCodeOptions[i]->Config != Configurable) continue;
        OrderCodeOptions.removeAt(i);
        --count;
    }
    if (OrderCodeOptions.size() == 1) PartNo = OrderCodeOptions[0]->PartNo;
    for (auto count = counts.cbegin(); count != counts.cend(); ++count)
        if (*count > 1 && gLogging)
            gLogging->Warn(count.key() + u" still contained more than once in ordercodeoptions"_s);
}

bool TComparer_TPartsListItem_PartNo_Desc(const std::shared_ptr<IPartsListItem>& aLeft,
                                          const std::shared_ptr<IPartsListItem>& aRight) {
    const auto number = [](const auto& aItem) {
        bool isNumber = false;
        const qint64 value = aItem->PartNo.toLongLong(&isNumber);
        return isNumber ? value : -1;
    };
    return number(aLeft) > number(aRight);
}

// --- whole item

void TPARTSLISTITEM::replaceWith(const IPartsListItem& aPartsListItem) {
    NummerSapQuzar = aPartsListItem.NummerSapQuzar;
    PartNo = aPartsListItem.PartNo;
    OrderLength.Value = aPartsListItem.OrderLength.Value;  // the codes below need it
    StrokeReserve.Value = aPartsListItem.StrokeReserve.Value;
    SetOrderCode(aPartsListItem.fOrderCode);
    OrderCodeSapQuzar = aPartsListItem.OrderCodeSapQuzar;
    SetOrderCodeResultCaption(aPartsListItem.fOrderCodeResultCaption);
    Systemcode = aPartsListItem.Systemcode;
    setProductFamilyType(aPartsListItem.fProductFamilyType);
    ac_SensorCable = aPartsListItem.ac_SensorCable;
    ac_AccessoriesFamily = aPartsListItem.ac_AccessoriesFamily;
    ac_CableLength = aPartsListItem.ac_CableLength;
}

void TPARTSLISTITEM::createHeaderRow(IPartsListItem& aPartsListItem) {
    aPartsListItem.PartNo = u"~ShopExport_2"_s;
    aPartsListItem.Quantity = u"~ShopExport_3"_s;
    aPartsListItem.UnitOfQty = u"~ShopExport_4"_s;
    aPartsListItem.Designation = u"~ShopExport_6"_s;
    aPartsListItem.TypeOfComponent = PcNone;
    aPartsListItem.SetOrderCode(u"~ShopExport_7"_s);
}

void TPARTSLISTITEM::AdaptUnitOfMeasure(TUnitOfMeasure aUnitOfMeasure) {
    fUnitOfMeasure = aUnitOfMeasure;
    StrokeReserve.AdaptUnitOfMeasure(aUnitOfMeasure);
    OrderLength.AdaptUnitOfMeasure(aUnitOfMeasure);
}
