#include "core/ITabTranslation.h"

#include <gtest/gtest.h>

#include "core/TProgramStatus.h"

TEST(TabTranslation, ListsFollowTheConditionsAfterTheirReset) {
    TApplicationType type = TApplicationType::AtLin;
    bool hasDiagram = true, hasAxis = true;
    const auto tabs = CreateTabTranslation();
    tabs->Initialize({[&] { return type; }, [&] { return hasDiagram; }, [&] { return hasAxis; }});
    const QStringList allDetails{"~Diagrams=0", "~Motor ~Diagram=1", "~DynamicData=2", "~ProductData ~Axis=5",
                                 "~ProductData ~Motor=4"};
    EXPECT_EQ(tabs->SelFilter_TabTranslation(), QStringList({"~Axis=0", "~Motor=1", "~Gear= 2", "~Controller=3"}));
    EXPECT_EQ(tabs->Details_TabTranslation(), allDetails);
    EXPECT_EQ(tabs->MotionCalc_TabTranslation()[0], "~Displacement - ~Speed - ~Displacement (~MaxSpeed)=0");

    type = TApplicationType::AtRot;
    hasDiagram = hasAxis = false;
    gProgramStatus.UseVantoExpertFuncs = true;
    EXPECT_EQ(tabs->Details_TabTranslation(), allDetails);
    tabs->Reset_SelFilter_TabTranslation();
    tabs->Reset_Details_TabTranslation();
    tabs->Reset_MotionCalc_TabTranslation();
    EXPECT_EQ(tabs->SelFilter_TabTranslation(), QStringList({"~Motor=1", "~Gear= 2", "~Controller=3"}));
    EXPECT_EQ(tabs->Details_TabTranslation(), QStringList({"~Diagrams=0", "~DynamicData=2", "~ProductData ~Motor=4"}));
    EXPECT_EQ(tabs->MotionCalc_TabTranslation()[0], "~Angle - ~AngularSpeed - ~Angle (~AngularSpeedMax)=0");
    gProgramStatus.UseVantoExpertFuncs = false;
}
