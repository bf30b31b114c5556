#pragma once

#include <QStringList>
#include <memory>

#include "core/GlobalTypes.h"
#include "core/TInputValue.h"
#include "model/TDrv_Typ.h"

class TPARTSLISTITEM;
using IPartsListItem = TPARTSLISTITEM;

// A line of the parts list. Order-code options, strokes to choose from and accessories are items as well.
// Lengths in m, strokes in mm, designations and units as "~Key" texts.
class TPARTSLISTITEM {
public:
    using TList = QVector<std::shared_ptr<IPartsListItem>>;

    explicit TPARTSLISTITEM(TUnitOfMeasure aUnitOfMeasure = TUnitOfMeasure::SI);
    virtual ~TPARTSLISTITEM() = default;

    // --- what every item has

    TPartsListComponent TypeOfComponent = TPartsListComponent::PcNone;
    QString PartNo;  // digits; "" or "0": none
    QString Quantity = QStringLiteral("1"), UnitOfQty = QStringLiteral("~pieces_Abbr");
    QString Designation;
    QString OrderCodeSapQuzar;                       // type code of its row in the configuration table
    int NummerSapQuzar = 0;                          // that row
    int QuzarTab = QzNone, QuzarDb = -1;             // kind of component in that table, and its number in its own table
    int Config = 0;                                  // of that row; 1: a configurable article
    TList ContainedItemsList;                        // parts built into this one
    bool ContainedItem = false, Integrated = false;  // built into another one; and not ordered by itself
    bool InvalidPartsListItem = false;               // an accessory that the product data no longer describe
    bool IsVantoCataloguePart = true;
    int ErrorMsgType = -1;   // help message of the last check of the stroke reserve; 0 none, -1 not checked
    QStringList Systemcode;  // "feature code=description"
    int Rang = 0;
    bool JqxFlag = false;

    // The stroke replaces "%%" in the codes of axes and external guides: set the order length before.
    const QString& OrderCode() const { return fOrderCode; }  // with every detail
    void SetOrderCode(const QString& aValue);
    const QString& OrderCodeResultCaption() const { return fOrderCodeResultCaption; }  // as the results show it
    void SetOrderCodeResultCaption(const QString& aValue);
    // As lists and papers show it; that of an axis outside the catalogue says so, in the language of the moment.
    QString ShownOrderCode() const;
    QString AdaptAxisOrderCode(QString aValue) const;
    QString ReplaceStrokePlaceholder(QString aValue) const;

    TProductFamilyType ProductFamilyType() const { return fProductFamilyType; }
    void setProductFamilyType(TProductFamilyType aValue);  // of an axis: decides StrokeCalcType too
    QString ProductFamilyType_String() const;              // series code
    void setProductFamilyType_String(const QString& aTypeCode);
    TProductFamilyType CreateProductFamily(const QString& aTypeCode) const;  // by QuzarTab

    // --- axis

    TInputValue OrderLength, StrokeReserve;                 // stroke that is ordered; reserve wanted, of both ends
    bool StrokeReserveSetByInput = false;                   // by the user: the next initialisation leaves it once
    double StrokeReserveIntegrated = -1;                    // at each end, part of the design
    double StrokeReserveMin = -1, StrokeReserveMax = 9999;  // what the user may choose, of both ends
    TStrokeCalcType StrokeCalcType = TStrokeCalcType::ScNone;
    int MinHub = -1, MaxHub = -1;  // mm, orderable strokes
    double DriveStroke = 0;        // m, of the motion profile
    int ol_DefaultStroke = -1;     // mm; 0: any stroke
    TDrv_Typ DrvTyp;
    bool HasWrongLength() const { return ErrorMsgType > 0 && ErrorMsgType != RhBasket; }  // it can't be ordered
    bool AreMinMaxStrokesEqual() const { return MinHub == MaxHub; }
    TStrokeCalcType GetStrokeCalcTypeOfFamily() const;

    // False for everything but an axis.
    bool IsJQX() const { return IsAxis() && QuzarTab == QzJqx; }  // drive package
    bool IsWithGuide() const { return IsAxis() && DrvTyp.IsWithGuide(); }
    bool IsWithExternalGuide() const { return IsAxis() && DrvTyp.IsWithExternalGuide(); }
    bool IsWithBallBearing() const { return IsAxis() && DrvTyp.IsWithBallBearing(); }
    bool IsWithRollerGuide() const { return IsAxis() && DrvTyp.IsWithRollerGuide(); }
    bool IsWithSlideGuide() const { return IsAxis() && DrvTyp.IsWithSlideGuide(); }
    bool IsWithHeavyDuty() const { return IsAxis() && DrvTyp.IsWithHeavyDuty(); }
    QString GuideDesignation() const;  // key; of an axis
    bool IsGantry() const { return IsAxis() && DrvTyp.IsGantry(); }
    bool IsCanti() const { return IsAxis() && DrvTyp.IsCanti(); }
    bool IsRotaryModule() const { return IsAxis() && DrvTyp.IsRotaryModule(); }
    bool IsToothbelt() const { return IsAxis() && DrvTyp.IsToothbelt(); }
    bool IsCogWheel() const { return IsAxis() && DrvTyp.IsCogWheel(); }
    bool IsLeadScrew() const { return IsAxis() && DrvTyp.IsLeadScrew(); }
    bool IsSpindleBall() const { return IsAxis() && DrvTyp.IsSpindleBall(); }
    bool IsSpindleBallWithCentralSupport() const { return IsAxis() && DrvTyp.IsSpindleBallWithCentralSupport(); }
    bool IsSpindleBallRace() const { return IsAxis() && DrvTyp.IsSpindleBallRace(); }
    bool IsBallScrew() const { return IsAxis() && DrvTyp.IsBallScrew(); }
    bool IsScrew() const { return IsAxis() && DrvTyp.IsScrew(); }

    // --- motor, also the one built into an axis; gear unit, braking resistor

    QChar MotorType = u'a', StepperMode = u'a';  // digits: 1 is a stepper motor; 0 open, 1 closed loop
    double GearTransmission = 1;
    double BreakResistanceResistorValue = 0, BreakResistancePowerValue = 0;  // ohm, W
    bool IsStepperOrOrvane() const;
    bool IsStepper() const;
    bool IsOrvane() const;

    // --- accessory

    TAccessoriesFamily ac_AccessoriesFamily = TAccessoriesFamily::TNone;
    bool ac_SensorCable = false;
    QString ac_CableLength = QStringLiteral("0 m");
    TPartsListComponent ac_MainComponent = TPartsListComponent::PcNone;  // PcNone: a part always needs it

    // --- order-code options

    TList OrderCodeOptions;
    void EmptyOrderCodeOptionsList() { OrderCodeOptions.clear(); }
    // Appends the option, which takes over what it has in common with this item.
    void WriteOrderCodeOption(const std::shared_ptr<IPartsListItem>& aOrderCodeOption, const QString& aConfig,
                              const QString& aPartNo, const QString& aTypecode, int aId);
    void removeKMATWhensameFEHA();  // of a drive package: configurable articles that also exist ready-made

    // --- questions

    QString GetMotorDesignation() const;  // "" for any other component
    QString GetActuatorDesignation() const;
    QString GetJQXDesignation() const;
    static bool IsPartNoValid(const QString& aPartNo) { return aPartNo.size() > 4; }
    bool IsPartNoValid() const { return IsPartNoValid(PartNo); }
    static bool IsQuantityValid(const QString& aQuantity) { return !aQuantity.isEmpty() && aQuantity != u"0"; }
    bool IsQuantityValid() const { return IsQuantityValid(Quantity); }
    bool IsOrderCodeOptionPartNoValid() const { return IsPartNoValid(FirstOptionPartNo()); }
    QString getPartNumberIncludingOptions() const;  // its own, else that of the first option
    QString getPartNumberFromIncludedParts(TPartsListComponent aPart) const;
    std::shared_ptr<IPartsListItem> PartsListItemContains(TPartsListComponent aPart) const;  // null: none

    // --- whole item

    virtual void replaceWith(const IPartsListItem& aPartsListItem);  // codes, lengths and the choice of accessories
    static void createHeaderRow(IPartsListItem& aPartsListItem);
    TUnitOfMeasure UnitOfMeasure() const { return fUnitOfMeasure; }
    void AdaptUnitOfMeasure(TUnitOfMeasure aUnitOfMeasure);

private:
    bool IsAxis() const { return TypeOfComponent == TPartsListComponent::PcAxis; }
    const IPartsListItem* Motor() const;  // itself or the one it contains; null: none
    QString FirstOptionPartNo() const { return OrderCodeOptions.isEmpty() ? QString() : OrderCodeOptions[0]->PartNo; }

    QString fOrderCode, fOrderCodeResultCaption;
    TProductFamilyType fProductFamilyType = TProductFamilyType::AccNone;
    TUnitOfMeasure fUnitOfMeasure;
};

// "Less" for sorting options: the larger part number comes first, what is no number last.
bool TComparer_TPartsListItem_PartNo_Desc(const std::shared_ptr<IPartsListItem>& aLeft,
                                          const std::shared_ptr<IPartsListItem>& aRight);

struct TPartsListItemFactory {
    static std::shared_ptr<IPartsListItem> CreatePartsListItem(TUnitOfMeasure aUnitOfMeasure) {
        return std::make_shared<TPARTSLISTITEM>(aUnitOfMeasure);
    }
};
