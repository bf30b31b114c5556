#include <numbers>

#include "core/Exceptions.h"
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
        return {gFilterManager->ActuatorFilterCount(), gFilterManager->FilterCount()};
    }
    int CountAtOnce() {
        gFilterManager->ActivateFilterSystemIdList(FtSystemNow, false);
        return gFilterManager->FilterCount();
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
    auto& selection = gFilterManager->LinearProductSelection();

    selection.Initialize();  // another page
    EXPECT_EQ(Count().second, systems);

    gMotionTask_Input->MovedMassMax.Value = 1e4;  // no axis: no combination is counted
    EXPECT_EQ(Count(), std::pair(0, 0));
    gMotionTask_Input->MovedMassMax.Value = 10;
    EXPECT_EQ(Count().second, systems);

    gMotionTask_Input->MovedMassMax.Value = 40;  // a count that is abandoned
    Velmora->Threads.FilterQueryThread(
        FtQuzarIdListCount, {"SELECT * FROM ZD_MECHDATA"}, [](auto&) {}, [] {});
    Velmora->Threads.TerminateThreads(FtAllKinds);
    const int fewerSystems = Count().second;
    EXPECT_LT(fewerSystems, systems);
    EXPECT_EQ(fewerSystems, CountAtOnce());

    // back to the inputs of the last count while others are counted
    gFilterManager->ActivateFilterSystemIdList(FtQuzarIdListCount, false);
    gMotionTask_Input->MovedMassMax.Value = 10;
    gFilterManager->ActivateFilterSystemIdList(FtQuzarIdListCount, false);
    gMotionTask_Input->MovedMassMax.Value = 40;
    gFilterManager->ActivateFilterSystemIdList(FtQuzarIdListCount, false);
    bool isDone = false;
    Velmora->Threads.FilterQueryThread(
        FtZeroResult, {"SELECT * FROM ZD_MECHDATA"}, [](auto&) {}, [&] { isDone = true; });
    EXPECT_TRUE(WaitFor([&] { return isDone; }));
    EXPECT_EQ(gFilterManager->FilterCount(), fewerSystems);

    // one that fails
    gMotionTask_Input->MovedMassMax.Value = 5;
    isDone = false;
    Velmora->Threads.FilterQueryThread(
        FtQuzarIdListCount, {"nonsense"}, [](auto&) {}, [&] { isDone = true; });
    EXPECT_TRUE(WaitFor([&] { return isDone; }));
    EXPECT_EQ(gFilterManager->FilterCount(), -1);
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
    Count();
    EXPECT_EQ(gProductFilter_Input->MotorBrake, 4);
    EXPECT_EQ(gProgramStatus.InputStatusMotorBrake, 1);
    EXPECT_TRUE(hint.startsWith("~Gravity - ~Friction (~Axis) = "));
    EXPECT_EQ(gFilterManager->FilterCount(), CountAtOnce());
    Count();  // and it stays so
    EXPECT_EQ(gProductFilter_Input->MotorBrake, 4);
    gBroker->meldeAb(&hint);
}

TEST_F(FilterRun, ReadsTheTemperaturesOfTheChosenProductsInKelvin) {
    gBroker->SetMessage(msgRunMinMaxFilter);
    EXPECT_TRUE(WaitFor([this] { return Messages.contains(msgUpdateSystemParameterPage); }));
    EXPECT_DOUBLE_EQ(gFilterOptions->MaxActuatorTemp, 333.15);
    EXPECT_DOUBLE_EQ(gFilterOptions->MaxMotorTemp, 323.15);
}

TEST_F(FilterRun, CountsNothingInTheExpertApplicationBeforeItRuns) {
    gMotionTask_Input->ApplicationType = TApplicationType::AtExpert;
    EXPECT_EQ(gFilterManager->FilterCount(), -1);
    EXPECT_EQ(gFilterManager->ReadAxisFamilyNameList(true),
              gFilterManager->LinearProductSelection().ReadAxisFamilyNameList(true));
    EXPECT_TRUE(gFilterManager->IsEmptyAllResultAxisSizes());
    EXPECT_THROW(gFilterManager->GetAllResultAxisSizes(), TAssertion_Exception);
}
