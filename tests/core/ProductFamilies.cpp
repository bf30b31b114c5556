#include "core/ProductFamilies.h"

#include <gtest/gtest.h>

#include "core/Exceptions.h"

namespace {

using enum TProductFamilyType;

TEST(ProductFamilies, AreReadFromTypeCodes) {
    const auto axis = [](const QString& aCode) { return GetAxisProductFamilyType(aCode, false); };
    const auto motor = [](const QString& aCode) { return GetMotorProductFamilyType(aCode, false); };
    const auto controller = [](const QString& aCode) { return GetControllerProductFamilyType(aCode, false); };
    const struct {
        std::function<TProductFamilyType(const QString&)> Decode;
        const char* Code;
        TProductFamilyType Family;
    } cases[] = {
        {axis, "KJTA-25-100", AxKJTA},
        {axis, "kjt", AxKJT},
        {axis, "KJT-40-500", AxKJT},
        {axis, "XKJT-40", AxNone},
        {axis, "VYBC-TB-60", AxVYBC},
        {axis, "", AxNone},
        {motor, "WNKA-ST-57-E", MtWNKA_ST},
        {motor, "wnka-st-e-57", MtWNKA_ST_E},
        {motor, "WNKA-AS-55", MtWNKA_AS},
        {motor, "VPNA-ST", MtStepperInJqxAxes},
        {motor, "VFZA", MtVFZAintegrated},
        {motor, "WNKA", MtNone},
        {controller, "QRVB-ST-1", CtlQRVB_ST},
        {controller, "QRVB", CtlNone},
        {GetGearProductFamilyType, "WGTB-60", GtrWGTB},
        {GetGearProductFamilyType, "", GtrIntegrated},
        {GetMountingKitFamilyType, "VCSA-1", MountKMountingKit},
        {GetMountingKitFamilyType, "#", MountKIntegrated},
        {GetExtGuideFamilyType, "VCRA-1", ExtGuideVCRA},
        {GetAccessoryFamilyType, "QHWA-1", IsAnTreloAccessory},
        {GetJqxProductFamilyType, "VPNA-BS", JqxVPNA},
        {GetJqxProductFamilyType, "VYBA", AxNone},
    };
    for (const auto& c : cases) EXPECT_EQ(c.Decode(c.Code), c.Family) << c.Code;
}

// A series code leads back to its family; that also holds the table of codes against the enumeration.
TEST(ProductFamilies, AreNamedByTheirSeries) {
    const QMetaEnum families = QMetaEnum::fromType<TProductFamilyType>();
    int found = 0;
    for (int i = 0; i < families.keyCount(); ++i) {
        const QString series = ProductFamilyTypeToStr(TProductFamilyType(families.value(i)));
        const QString name = QString(families.key(i)).replace('_', '-');
        if (!series.isEmpty() && series == series.toUpper() && series != "VCSA") {
            EXPECT_TRUE(name.endsWith(series)) << families.key(i);
            ++found;
        }
    }
    EXPECT_EQ(found, 19 + 9 + 8 + 3 + 2 + 1);
}

TEST(ProductFamilies, HaveDesignations) {
    EXPECT_EQ(GetMotorDesignationByTypeChar('5'), "~aMotorEC");
    EXPECT_EQ(GetMotorDesignationByTypeChar('x'), "");
    EXPECT_EQ(GetActuatorDesignationByTypeChars('2', '1'), "~aAxisCantilever");
    EXPECT_EQ(GetActuatorDesignationByTypeChars('2', '3'), "~DriveElectroCylinder");
    EXPECT_EQ(GetExtGuideSeriesForActuator("vmua-32"), "VCRA");
    QStringList guides;
    for (const QChar guide : QString("0123456x")) guides += TProductTranslations::GetGuideTranslation(guide);
    EXPECT_EQ(guides.join(' '),
              "~GuideoF ~aGuideBall ~aGuideRoller ~aGuideSlide ~aGuideHeavy ~aGuideBall ~aGuideBall ~aGuideBall");
    EXPECT_EQ(TProductTranslations::GetProductTypeByDesignation("~encoderline"), "MeasSysCable");
    EXPECT_EQ(TProductTranslations::GetAccessoryMainComp("PcMotor"), TPartsListComponent::PcMotor);
    EXPECT_EQ(TProductTranslations::GetAccessoryMainComp("Motor"), TPartsListComponent::PcNone);

    const auto describe = TProductTranslations::CreateOrderCodeDesc;
    EXPECT_EQ(describe(1, 3, 0, false), "'~KF-GK_Abbr, ~SlideProtected'");
    EXPECT_EQ(describe(4, 0, 3, false), "'~KF-GK_Abbr'");
    EXPECT_EQ(describe(4, 4, 1, true), "'~KF-HD_Abbr, ~SlideExtended, ~SlideProtected'");
    EXPECT_EQ(describe(5, 7, 0, false), "'~GuideBallCage_Abbr'");
    EXPECT_THROW(describe(1, 10, 0, false), TAssertion_Exception);
}

}  // namespace
