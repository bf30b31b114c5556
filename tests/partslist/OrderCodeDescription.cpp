#include "partslist/OrderCodeDescription.h"

#include <gtest/gtest.h>

#include "core/Exceptions.h"
#include "support/TTestWorld.h"

TEST(OrderCodeDescription, CutsMotorNames) {
    const TTestWorld world;
    const struct {
        const char* Name;
        int Type;
        QStringList Parts;  // series, size, length, option, last option
    } cases[] = {
        {"WNKB-AS-60-S-LS-AMB", 2, {"WNKB-AS", "60", "S", "LS", "AMB"}},
        {"WNKD-AS-40-SK-LS-AM", 2, {"WNKD-AS", "40", "SK", "", ""}},
        {"WNKA-ST-42-S-AEB", 1, {"WNKA-ST", "42", "S", "", "AEB"}},
        {"WNLF-EC-65+M", 5, {"WNLF-EC", "65", "M", "", ""}},
    };
    for (const auto& c : cases) {
        const auto motor = CreateMotorParameter(c.Name, c.Type);
        ASSERT_TRUE(motor) << c.Name;
        EXPECT_EQ((QStringList{motor->Series, motor->Size, motor->Length, motor->Option, motor->LastOption}), c.Parts);
    }
    EXPECT_FALSE(CreateMotorParameter("Integrated", 1));
    EXPECT_THROW(CreateMotorParameter("", 2), TEmptyMotorName_Exception);
    EXPECT_THROW(CreateMotorParameter("WNKB-AS-60-S", 3), TMotTypNotFound_Exception);
    EXPECT_THROW(CreateMotorParameter("WNKB-AS", 2), TMotorNameTooShort_Exception);
    EXPECT_THROW(CreateMotorParameter("WNKB-AS-60", 2), TCreateMotorParameter_Exception);
}

TEST(OrderCodeDescription, DescribesEveryFeatureOfAMotor) {
    TTestWorld world;
    const struct {
        const char* Code;
        char Type;
        QStringList Lines;
    } cases[] = {
        {"WNKB-AS-60-S-LS-AMB",
         '2',
         {"WNKB-AS=~aMotorServoAC", "60=~FlangeSize", "S=~length S", "LS=230 VAC", "A=~Plug", "M=~Multiturn",
          "B=~aBrake"}},
        {"WNKA-ST-42S-M-SEB",
         '1',
         {"WNKA-ST=~aMotorStepper", "42=~FlangeSize", "M=~length M", "S=~Plug", "E=~DisplacementEncoder", "B=~aBrake"}},
        {"WNLF-EC-65-M-CO-AM",
         '5',
         {"WNLF-EC=~aMotorEC", "65=~FlangeSize", "M=~length M", "CO=CANopen", "A=~Plug", "M=~Multiturn"}},
        {"WNKB-AS-60-S-LS-AMB", '3', {}},
    };
    for (const auto& c : cases) {
        IPartsListItem motor;
        motor.TypeOfComponent = TPartsListComponent::PcMotor;
        motor.MotorType = QLatin1Char(c.Type);
        motor.OrderCodeSapQuzar = c.Code;
        motor.Systemcode = QStringList{"old"};
        CreateMotorSystemData(motor);
        EXPECT_EQ(motor.Systemcode, c.Lines) << c.Code;
        EXPECT_EQ(world.TakeErrors(), QStringList()) << c.Code;
    }
    IPartsListItem motor;
    motor.MotorType = u'2';
    motor.OrderCodeSapQuzar = "WNKB-AS-60-S";
    EXPECT_THROW(CreateMotorSystemData(motor), TAssertion_Exception);
}
