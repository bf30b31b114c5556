#include "partslist/TPARTSLISTITEM.h"

#include <gtest/gtest.h>

using enum TPartsListComponent;
using enum TProductFamilyType;

static std::shared_ptr<IPartsListItem> Item(TPartsListComponent aComponent, const QString& aDrvTyp = {}) {
    const auto item = TPartsListItemFactory::CreatePartsListItem(TUnitOfMeasure::SI);
    item->TypeOfComponent = aComponent;
    item->DrvTyp = TDrv_Typ(aDrvTyp);
    return item;
}

TEST(PartsListItem, WritesTheStrokeIntoOrderCodes) {
    const struct {
        TPartsListComponent Component;
        int QuzarTab, MinHub, MaxHub;
        double Length;  // m
        QString Code, Caption;
    } cases[] = {
        {PcAxis, 1, 100, 2000, 0.35, "AB-%%-C", "AB-350-C"},
        {PcAxis, 1, 100, 2000, 0, "AB-%%-C", "AB-C"},
        {PcAxis, 1, 200, 200, 0.35, "AB-%%-C", "AB-200-C"},  // one stroke only
        {PcAxis, 1, -1, -1, 0.35, "AB-%%-C", "AB-350-C"},    // strokes not known yet
        {PcAxis, 1, 100, 2000, 0.35, "AB-100-VCRA-ZZ", "AB-100-VCRA"},
        {PcAxis, 70, 100, 2000, 0.35, "XY-%%+K3", "XY-350+K3"},
        {PcExternalGuide, 55, 200, 200, 0.35, "VCRA-%%-KF", "VCRA-350-KF"},
        {PcMotor, 9, 100, 2000, 0.35, "AB-%%-C", "AB-%%-C"},
    };
    for (const auto& c : cases) {
        const auto item = Item(c.Component);
        item->QuzarTab = c.QuzarTab;
        item->MinHub = c.MinHub;
        item->MaxHub = c.MaxHub;
        item->OrderLength.Value = c.Length;
        item->SetOrderCodeResultCaption(c.Code);
        item->SetOrderCode(c.Code);
        EXPECT_EQ(item->OrderCodeResultCaption(), c.Caption);
        EXPECT_EQ(item->OrderCode(), c.Component == PcExternalGuide ? c.Caption : c.Code);
    }
}

TEST(PartsListItem, FindsTheFamilyByTheKindOfComponent) {
    const struct {
        int QuzarTab;
        const char* TypeCode;
        TProductFamilyType Family;
    } cases[] = {
        {QzActuator, "VRZ-80-%%-TB", AxVRZ},
        {QzMotor, "WNKB-AS-60-S", MtWNKB_AS},
        {QzGear, "WGTA-40-G3", GtrWGTA},
        {QzController, "QRVD-ST-C5", CtlQRVD_ST},
        {QzMountingKit, "VCSA-A-D60", MountKMountingKit},
        {QzBrakeResistor, "QHWA-100", IsAnTreloAccessory},
        {QzExternalGuide, "VCRA-30", ExtGuideVCRA},
        {QzJqx, "VYBC-40-JQX", JqxVYBC},
        {QzNone, "anything", IsAnTreloAccessory},
        {3, "anything", NoProductFamilyDefined},
    };
    for (const auto& c : cases) {
        const auto item = Item(PcAxis);
        item->QuzarTab = c.QuzarTab;
        item->MaxHub = 500;
        item->setProductFamilyType_String(c.TypeCode);
        EXPECT_EQ(item->ProductFamilyType(), c.Family) << c.TypeCode;
        const auto reserve = c.Family == AxVRZ ? TStrokeCalcType::ScStrokeResSeparateProp : TStrokeCalcType::ScNone;
        EXPECT_EQ(item->StrokeCalcType, reserve) << c.TypeCode;
    }
}

TEST(PartsListItem, KnowsAMotorThatIsBuiltIn) {
    const auto axis = Item(PcAxis, "1111"), motor = Item(PcMotor), controller = Item(PcControl);
    motor->MotorType = u'1';
    motor->StepperMode = u'0';
    controller->MotorType = u'1';
    EXPECT_FALSE(axis->IsStepperOrOrvane());
    axis->ContainedItemsList = {controller, motor};
    EXPECT_TRUE(axis->IsStepper() && motor->IsStepper());
    EXPECT_FALSE(axis->IsOrvane() || controller->IsStepperOrOrvane());
    motor->StepperMode = u'1';
    EXPECT_TRUE(axis->IsOrvane());
    // and answers questions on the drive for an axis only
    EXPECT_TRUE(axis->IsToothbelt() && axis->IsGantry() && axis->IsWithGuide() && !axis->IsScrew());
    motor->DrvTyp = axis->DrvTyp;
    EXPECT_FALSE(motor->IsToothbelt() || motor->IsWithGuide());
    EXPECT_EQ(Item(PcAxis)->GetActuatorDesignation(), "");  // without a drive type
}

TEST(PartsListItem, KeepsReadyMadeArticlesOfADrivePackage) {
    const auto package = Item(PcAxis);
    package->QuzarTab = QzJqx;
    package->PartNo = "1";
    const auto add = [&](const char* aCode, int aConfig, const char* aPartNo) {
        const auto option = Item(PcNone);
        package->WriteOrderCodeOption(option, "7", aPartNo, aCode, 5);
        EXPECT_EQ(option->Config, 0);  // a package's rows have none
        EXPECT_EQ(option->NummerSapQuzar, 5);
        option->Config = aConfig;
    };
    add("A", 0, "1000001");
    add("A", 1, "1000002");
    add("B", 1, "1000003");
    package->removeKMATWhensameFEHA();
    ASSERT_EQ(package->OrderCodeOptions.size(), 2);
    EXPECT_EQ(package->OrderCodeOptions[1]->PartNo, "1000003");
    EXPECT_EQ(package->PartNo, "1");
    EXPECT_EQ(package->getPartNumberIncludingOptions(), "1000001");

    package->EmptyOrderCodeOptionsList();
    add("A", 1, "1000002");
    add("A", 0, "1000001");
    package->removeKMATWhensameFEHA();
    EXPECT_EQ(package->PartNo, "1000001");  // nothing else is left
}

TEST(PartsListItem, TakesOverAnotherOneWithItsLength) {
    const auto chosen = Item(PcNone), axis = Item(PcAxis);
    axis->MaxHub = 500;
    chosen->OrderLength.Value = 0.25;
    chosen->PartNo = "1234567";
    chosen->SetOrderCodeResultCaption("AB-%%");
    axis->replaceWith(*chosen);
    EXPECT_EQ(axis->OrderCodeResultCaption(), "AB-250");
    EXPECT_EQ(axis->PartNo, "1234567");
    EXPECT_EQ(axis->TypeOfComponent, PcAxis);
}
