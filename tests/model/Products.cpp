#include "model/Products.h"

#include "ModelFixture.h"
#include "core/Exceptions.h"
#include "core/Numbers.h"
#include "model/TDrv_Typ.h"
#include "model/TMotionTask.h"

class Products : public ModelFixture {
protected:
    static std::shared_ptr<IController> Controller(const QString& aCurrent, int aMotTyp = 5, int aFieldbus = 0) {
        auto controller = TProductFactory::CreateController();
        controller->MotTyp = aMotTyp;
        controller->RatedCurrent = aCurrent;
        controller->InputVoltage = "230";
        controller->Phase = "1";
        controller->Fieldbus = aFieldbus;
        return controller;
    }
    static std::shared_ptr<IGear> Gear(double aTransmission, int aMotTypeBits) {
        auto gear = TProductFactory::CreateGear();
        gear->Transmission = aTransmission;
        gear->MotTypeBits = aMotTypeBits;
        return gear;
    }
};

TEST_F(Products, VariantsAreFoundByTheirValues) {
    const auto gear = TProductFactory::CreateGear();
    EXPECT_EQ(gear->Contains(2), nullptr);
    gear->AddVariant(Gear(2, 4));
    EXPECT_NE(gear->Contains(2.0000004), nullptr);
    EXPECT_EQ(gear->Contains(2.00001), nullptr);

    const auto family = TProductFactory::CreateController();
    family->AddVariant(Controller("2.5"));
    family->AddVariant(Controller(" 7 "));
    EXPECT_NE(family->Contains(5, " 2.5 ", "230", "1"), nullptr);
    EXPECT_EQ(family->Contains(4, "2.5", "230", "1"), nullptr);
    EXPECT_EQ(family->Contains(5, "7", "230", "1"), nullptr);
}

TEST_F(Products, AFamilyHasTheFieldBusesOfAllItsVariants) {
    const auto family = TProductFactory::CreateController();
    for (const int bits : {1, 4, 5}) family->AddVariant(Controller("1", 2, bits));
    family->UpdateFieldbus();
    family->UpdateFieldbus();
    EXPECT_EQ(family->Fieldbus, 5);
    EXPECT_EQ(family->Safety, 0);
}

TEST_F(Products, HelpTextNamesTechnologyAndKnownLimits) {
    const auto controller = TProductFactory::CreateController();
    controller->Name = "QRVB-AS";
    EXPECT_EQ(controller->HelpMessageProductFamily(), "QRVB-AS");
    controller->TechnologyGuiAs2Exp = 1;
    EXPECT_EQ(controller->HelpMessageProductFamily(), "QRVB-AS (~aMotorServoAC)");

    SetNumberLocale(QLocale::c());
    const auto axis = TProductFactory::CreateActuator();
    axis->Name = "VYBC";
    axis->MaxHub = "8500";
    axis->RepetitionAccuracy = "0.08";
    EXPECT_EQ(axis->HelpMessageProductFamily(), "VYBC\r\n~UsableLength <= 8500 mm\r\n~RepeatingPrecision = 0.08 mm");
}

TEST_F(Products, AControllerWithoutItsTableSaysSo) {
    EXPECT_THROW(IController().IsServoController(), TAssertion_Exception);
    EXPECT_EQ(TClassRegistry::Create<IGear>("uGear.TGearbox"), nullptr);
}

TEST_F(Products, CollectionAnswersByKind) {
    const auto first = TProductFactory::CreateGear(), second = TProductFactory::CreateGear();
    first->Name = "WGTA";
    first->AddVariant(Gear(5, 4));
    first->AddVariant(Gear(3, 4));
    second->AddVariant(Gear(5, 32));
    second->AddVariant(Gear(12.5, 2));
    const auto axis = TProductFactory::CreateActuator(), motor = TProductFactory::CreateActuator();
    axis->SortedNameIndexAs2Exp = 1;
    motor->SortedNameIndexAs2Exp = 4;
    for (const int technology : {92, 2, 32, 2}) {
        const auto variant = TProductFactory::CreateActuator();
        variant->TechnologyGuiAs2Exp = technology;
        axis->AddVariant(variant);
    }
    for (const std::shared_ptr<IProduct>& product :
         {std::shared_ptr<IProduct>(first), std::shared_ptr<IProduct>(axis), std::shared_ptr<IProduct>(second),
          std::shared_ptr<IProduct>(motor)})
        gProducts->AddProduct(product);

    EXPECT_EQ(gProducts->GetAllGearTransmissionsAndMotTypes(), QStringList({"3=4", "5=36", "12.5=2"}));
    QStringList stages{"10", "10.5", "100", "101"};
    IProducts::CreateGearStagesList(stages);
    EXPECT_EQ(stages, QStringList({"10=1", "10.5=2", "100=2", "101=3"}));
    EXPECT_EQ(gProducts->GetActuatorTechnologies(), QStringList({"92", "2"}));  // no filter offers linear motors
    EXPECT_EQ(gProducts->GetActuatorSelectAllValue(), 5);
    EXPECT_TRUE(gProducts->ContainsGear("WGTA"));
    EXPECT_FALSE(gProducts->ContainsMotor("WGTA"));
    gProducts->ClearGears();
    EXPECT_EQ(gProducts->Count(), 2);
}

TEST_F(Products, DriveTypeCodes) {
    using T = TDrv_Typ;
    const struct {
        const char* Code;
        std::vector<bool (T::*)() const> Is, IsNot;
        int Linear, Rotary;  // technology bits of the filter
    } cases[] = {
        {"1111",
         {&T::IsGantry, &T::IsToothbelt, &T::IsWithGuide, &T::IsWithBallBearing},
         {&T::IsCanti, &T::IsScrew, &T::IsWithExternalGuide, &T::IsMotorOnly},
         2,
         0},
        {"1211", {&T::IsSpindleBall, &T::IsBallScrew, &T::IsScrew}, {&T::IsLeadScrew, &T::IsSpindleBallRace}, 92, 0},
        {"1322",
         {&T::IsLeadScrew, &T::IsScrew, &T::IsWithRollerGuide},
         {&T::IsBallScrew, &T::IsWithBallBearing},
         92,
         0},
        {"1443",
         {&T::IsSpindleBallWithCentralSupport, &T::IsWithHeavyDuty, &T::IsWithBallBearing},
         {&T::IsCanti},
         92,
         0},
        {"4600", {&T::IsSpindleBallRace}, {&T::IsWithGuide, &T::IsGantry}, 92, 0},
        {"2535", {&T::IsCanti, &T::IsLinearMotor, &T::IsWithSlideGuide, &T::IsWithExternalGuide}, {&T::IsScrew}, 32, 0},
        {"9871", {&T::IsRotaryModule, &T::IsCogWheel, &T::IsWithBallBearing}, {}, 0, 4},
        {"9171", {&T::IsRotaryModule, &T::IsToothbelt}, {}, 2, 4},
        {"0", {&T::IsMotorOnly}, {&T::IsRotaryModule, &T::IsWithGuide}, 0, 2},
        {"-9999", {}, {&T::IsMotorOnly, &T::IsRotaryModule, &T::IsWithGuide}, 0, 0},
        {"-999", {}, {&T::IsRotaryModule}, 0, 0}};
    for (const auto& [code, is, isNot, linear, rotary] : cases) {
        SCOPED_TRACE(code);
        const TDrv_Typ type{QString(code)};
        for (const auto question : is) EXPECT_TRUE((type.*question)()) << "is " << &question - is.data();
        for (const auto question : isNot) EXPECT_FALSE((type.*question)()) << "is not " << &question - isNot.data();
        gMotionTask_Input->ApplicationType = TApplicationType::AtLin;
        EXPECT_EQ(gAxisConfiguration->GetAxisTechnologyGuiBitValue(code), linear);
        gMotionTask_Input->ApplicationType = TApplicationType::AtRot;
        EXPECT_EQ(gAxisConfiguration->GetAxisTechnologyGuiBitValue(code), rotary);
    }
}
