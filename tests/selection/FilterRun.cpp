#include <numbers>

#include "database/IADSDatabase.h"
#include "model/TFilterOptions.h"
#include "model/TSolutionRequ.h"
#include "selection/SelectionFixture.h"

class FilterRun : public SelectionFixture {
protected:
    explicit FilterRun(TApplicationType aKind = TApplicationType::AtLin) : SelectionFixture(aKind) { ReadFamilies(); }

    // As after an input: both counts, once the page is told to show them.
    std::pair<int, int> Count() {
        Messages.clear();
        gBroker->SetMessage(msgRunFilterDiagnosis);
        EXPECT_TRUE(WaitFor([this] { return Messages.contains(msgUpdatePage); }));
        return {gFilterManager->Selection().ActuatorFilterCount, gFilterManager->Selection().SystemFilterCount};
    }
    int CountAtOnce() {
        gFilterManager->Selection().ActivateFilterSystemIdList(FtSystemNow, false);
        return gFilterManager->Selection().SystemFilterCount;
    }
};

TEST_F(FilterRun, CountsWhatTheInputsLeave) {
    const auto [axes, systems] = Count();
    EXPECT_GT(axes, 0);
    EXPECT_GT(systems, 0);
    EXPECT_EQ(systems, CountAtOnce());

    gMotionTask_Input->MovedMassMax.Value = 40;
    const auto [fewerAxes, fewerSystems] = Count();
    EXPECT_LT(fewerAxes, axes);
    EXPECT_LT(fewerSystems, systems);
    gMotionTask_Input->ExternalForceMaxAbs.Value = 300;
    EXPECT_LT(Count().second, fewerSystems);
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(FilterRun, ShowsNoCountOfOtherInputs) {
    const int systems = Count().second;
    gMotionTask_Input->MovedMassMax.Value = 1e4;  // no axis: no combination is counted
    EXPECT_EQ(Count(), std::pair(0, 0));

    gMotionTask_Input->MovedMassMax.Value = 10;  // a count that is abandoned
    gBroker->SetMessage(msgRunFilterDiagnosis);
    gMotionTask_Input->MovedMassMax.Value = 40;
    const int fewerSystems = Count().second;
    EXPECT_LT(fewerSystems, systems);
    EXPECT_EQ(fewerSystems, CountAtOnce());
    gMotionTask_Input->MovedMassMax.Value = 10;
    EXPECT_EQ(Count().second, systems);

    gDatabase->CreateQuery()->Execute("CREATE TABLE ZD_DRIVEDATA AS SELECT 1 AS A");  // hides the product data
    EXPECT_EQ(Count(), std::pair(-1, -1));
    EXPECT_FALSE(World.TakeErrors().isEmpty());
}

class RotaryFilterRun : public FilterRun {
protected:
    RotaryFilterRun() : FilterRun(TApplicationType::AtRot) {}
};

TEST_F(RotaryFilterRun, CountsAgainWhenOnlyTheRunUpTimeChanged) {
    gMotionTask_Input->SelectedMpMode = TMotionTableType::mtMpRunUpAndContOp;
    gMotionTask_Input->FinalSpeed.Value = 10;
    gMotionTask_Input->MassMomOfInertiaMax.Value = 0.005;
    const int systems = Count().second;
    EXPECT_GT(systems, 0);
    gSolutionRequ_Input->RunUpTime.Value = 1e-6;
    EXPECT_LT(Count().second, systems);
}

TEST_F(FilterRun, RecommendsABrakeWhereTheLoadWouldSlideDown) {
    gProgramStatus.IsAllowedBrakeWithVantoRecomd = true;
    gProductFilter_Input->AxisTechnology = 2;  // toothed belts hold nothing
    QString hint;
    gBroker->meldeAn(&hint, [&](const TMessage& aMessage) {
        if (aMessage.Id == msgTranslatePage) hint = gHelpMessageData.MessageText;
    });
    Count();
    gMotionTask_Input->AssemblyPosAxial.Value = std::numbers::pi / 2;
    for (const bool isSavedAtOnce : {false, true}) {
        gProductFilter_Input->MotorBrake = 1;
        hint.clear();
        if (isSavedAtOnce) gFilterManager->Selection().AdaptInputs();
        Count();
        EXPECT_EQ(gProductFilter_Input->MotorBrake, 4);
        EXPECT_EQ(gProgramStatus.InputStatusMotorBrake, 1);
        EXPECT_TRUE(hint.startsWith("~Gravity - ~Friction (~Axis) = "));
    }
    EXPECT_EQ(gFilterManager->Selection().SystemFilterCount, CountAtOnce());
    Count();  // and it stays so
    EXPECT_EQ(gProductFilter_Input->MotorBrake, 4);
    gBroker->meldeAb(&hint);
}

TEST_F(FilterRun, ReadsTheTemperaturesOfTheChosenProductsInKelvin) {
    for (const double mass : {10.0, 1e4}) {  // also when no axis is left
        gMotionTask_Input->MovedMassMax.Value = mass;
        Messages.clear();
        gBroker->SetMessage(msgRunMinMaxFilter);
        EXPECT_TRUE(WaitFor([this] { return Messages.contains(msgUpdateSystemParameterPage); }));
        EXPECT_DOUBLE_EQ(gFilterOptions->MaxActuatorTemp, 333.15);
        EXPECT_DOUBLE_EQ(gFilterOptions->MaxMotorTemp, 323.15);
    }
}
