#include "partslist/TBillOfMaterials.h"

#include <gtest/gtest.h>

using enum TPartsListComponent;

static std::shared_ptr<IPartsListItem> Add(IPartsList& aList, TPartsListComponent aComponent, const QString& aPartNo,
                                           const QString& aQuantity = "1", const QString& aCode = {}) {
    const auto item = std::make_shared<IPartsListItem>();
    item->TypeOfComponent = aComponent;
    item->PartNo = aPartNo;
    item->Quantity = aQuantity;
    item->SetOrderCode(aCode);
    aList.Add(item);
    return item;
}

TEST(BillOfMaterials, JudgesWhatCanBeOrdered) {
    const struct {
        TPartsListComponent Component;
        const char *PartNo, *Quantity;
        bool IsValid, IsOpen;
        bool IsSpecial = false;
    } cases[] = {
        {PcAxis, "12345", "1", true, false},      {PcAxis, "1234", "1", false, true},
        {PcAxis, "", "1", false, true},           {PcAxis, "12345", "0", false, true},
        {PcAxis, "12345", "", false, true},       {PcGear, "", "1", false, false, true},
        {PcBrakeResistor, "0", "1", true, false},
    };
    for (const auto& c : cases) {
        IPartsList list;
        Add(list, PcMotor, "1111111");
        const auto item = Add(list, c.Component, c.PartNo, c.Quantity);
        item->IsVantoCataloguePart = !c.IsSpecial;
        EXPECT_EQ(list.IsValid(), c.IsValid) << c.PartNo << ' ' << c.Quantity;
        EXPECT_EQ(list.GetOpenPart() == item, c.IsOpen) << c.PartNo << ' ' << c.Quantity;
    }
    const IPartsList empty;
    EXPECT_TRUE(!empty.IsValid() && !empty.GetOpenPart());
    EXPECT_EQ(empty.GetProductFamilyType_Motor(), TProductFamilyType::MtNone);
}

TEST(BillOfMaterials, FindsPartsAlsoInsideOthers) {
    IPartsList list;
    const auto axis = Add(list, PcAxis, "1000001");
    const auto motor = std::make_shared<IPartsListItem>(), controller = std::make_shared<IPartsListItem>();
    motor->TypeOfComponent = PcMotor;
    motor->MotorType = u'1';
    motor->StepperMode = u'0';
    controller->TypeOfComponent = PcControl;
    axis->ContainedItemsList = {motor, controller};
    EXPECT_TRUE(list.IsSystemWithStepper() && !list.IsSystemWithOrvane());
    EXPECT_FALSE(list.ItemFromPartslist(PcMotor));
    EXPECT_EQ(list.PartsListContains_Included(PcControl), controller);

    // a motor of its own comes first, and so does what it contains
    const auto own = Add(list, PcMotor, "1000002"), gear = std::make_shared<IPartsListItem>();
    gear->TypeOfComponent = PcGear;
    own->ContainedItemsList = {gear};
    EXPECT_FALSE(list.IsSystemWithStepper());
    EXPECT_EQ(list.PartsListContains_Included(PcGear), gear);
    EXPECT_FALSE(list.PartsListContains_Included(PcMountingKit));

    Add(list, PcAccessory, "2")->ac_AccessoriesFamily = TAccessoriesFamily::TCam;
    const auto cable = Add(list, PcAccessory, "3");
    cable->ac_AccessoriesFamily = TAccessoriesFamily::TCable;
    EXPECT_EQ(list.ItemFromPartslist(PcAccessory, TAccessoriesFamily::TCable), cable);
}

TEST(BillOfMaterials, ExportsItsItems) {
    IPartsList list;
    Add(list, PcAxis, "111111", "1", "ABCD-1");
    Add(list, PcAccessory, "123456", "2", "B-2")->InvalidPartsListItem = true;
    Add(list, PcGear, "", "1", "8:1; \"25\" Nm");
    EXPECT_EQ(list.GetPartsListDataAsCSV(), "111111;1;ABCD-1\r\n123456;2;B-2\r\n;1;\"8:1; \"\"25\"\" Nm\"");
    EXPECT_TRUE(list.GetPartsListDataAsCSV('\t').endsWith("\t1\t8:1; \"25\" Nm"));
    EXPECT_EQ(list.GetPartNumberByOrderCode("ABCD-99"), "111111");
    EXPECT_EQ(list.GetPartNumberByOrderCode("abcd"), "");
    EXPECT_EQ(list.GetPartNumberByOrderCode(""), "");
}
