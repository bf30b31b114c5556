#include "motion/TMpManager.h"

#include <numbers>

#include "core/TProgramStatus.h"
#include "interfaces/THelpMessageData.h"
#include "model/TSolutionRequ.h"
#include "motion/TMotionWorld.h"

using enum TMotionProfileGridColumns;
using enum TMotionTableType;

namespace {

class TMpManagerTest : public TMotionWorld {
protected:
    static TMpManager& Start() {
        gMpManager = std::make_unique<TMpManager>();
        return *gMpManager;
    }
};

TEST_F(TMpManagerTest, NewLinearTableLeadsOutAndBack) {
    Start();
    ASSERT_EQ(Steps().size(), 2);
    for (const auto& [index, stroke] : {std::pair(0, 0.5), {1, 0.}}) {
        const auto& step = Steps()[index];
        EXPECT_EQ(step.Mode, "A");
        EXPECT_EQ(step.StrokeInput, stroke);
        EXPECT_EQ(step.MovingMass(), 10);
        EXPECT_EQ(step.TimePause(), 0.2);
        EXPECT_TRUE(step.TimeTravel_Empty && step.Speed_Empty && step.Acceleration_Empty && step.Deceleration_Empty);
        EXPECT_TRUE(step.ManualInput);
    }
    EXPECT_EQ(View()[0].StrokeInput, 500);
    EXPECT_EQ(Faults().size(), 2);
}

TEST_F(TMpManagerTest, NewRotaryTableHasBothProfiles) {
    MakeRotary();
    gMotionTask_Input->SelectedMpMode = mtMpRunUpAndContOp;
    gMotionTask_Input->FinalSpeed.Value = 10;
    gSolutionRequ_Input->RunUpTime.Value = 2;
    auto& manager = Start();
    ASSERT_EQ(Steps().size(), 1);
    EXPECT_EQ(Steps()[0].Delta, 200'000);
    EXPECT_EQ(gMotionProfileListMgr.GetStepCount(mtMpDetail), 1);
    gMotionTask_Input->SelectedMpMode = mtMpDetail;
    manager.InitViewAndFaults();
    EXPECT_EQ(Steps()[0].Delta, std::numbers::pi / 2);
    EXPECT_EQ(View().size(), 1);
    EXPECT_EQ(View()[0].StrokeInput, 90);
}

TEST_F(TMpManagerTest, RowsFollowTheSteps) {
    auto& manager = Start();
    manager.AppendMpStep(nullptr, mtMpDetail);
    manager.InsertMpStep(1);
    manager.UpdateMpTableFieldSi(1, MpColStroke, 0.3);
    EXPECT_TRUE(manager.DeleteMpStep(0));
    EXPECT_FALSE(manager.DeleteMpStep(3));
    EXPECT_EQ(Steps().size(), 3);
    EXPECT_EQ(View().size(), 3);
    EXPECT_EQ(Faults().size(), 3);
    EXPECT_EQ(manager.ReadMpTableCellText(int(MpColStroke), 3), "300");
    EXPECT_EQ(manager.ReadMpTableCellText(int(MpColStepNo), 5), "3");
}

// The user sees and enters forces relative to the direction of travel.
TEST_F(TMpManagerTest, ForceKeepsItsRelationToTheMovement) {
    auto& manager = Start();
    manager.UpdateMpTableFieldSi(0, MpColForce, 50.0);
    for (const auto& [stroke, force] : {std::pair(0.3, 50), {-0.1, -50}, {0., 50}, {0.2, 50}}) {
        manager.UpdateMpTableFieldSi(0, MpColStroke, stroke);
        EXPECT_EQ(Steps()[0].Force, force) << stroke;
        EXPECT_EQ(View()[0].Force, 50) << stroke;
    }
    manager.UpdateMpTableFieldSi(1, MpColForce, 30.0);
    EXPECT_EQ(Steps()[1].Force, -30);
    EXPECT_EQ(View()[1].Force, 30);
}

TEST_F(TMpManagerTest, SpeedBringsItsRelationAndTheConstantPart) {
    auto& manager = Start();
    manager.UpdateMpTableFieldSi(0, MpColSpeed, 0.5);
    EXPECT_EQ(Steps()[0].Compare_v, "<=");
    manager.UpdateMpTableFieldSi(0, MpColTime_v, 0.4);
    EXPECT_EQ(Steps()[0].Stroke_v(), 0.2);
    manager.UpdateMpTableFieldSi(0, MpColSpeed, 0.8);
    EXPECT_DOUBLE_EQ(Steps()[0].Time_v(), 0.25);
    Steps()[0].Compare_v = "=";
    manager.UpdateMpTableFieldSi(0, MpColSpeed, 0.4);
    EXPECT_EQ(Steps()[0].Compare_v, "=");
    manager.UpdateMpTableFieldSi(0, MpColSpeed, 0.0);
    EXPECT_EQ(Steps()[0].Compare_v, "");
}

TEST_F(TMpManagerTest, OnlyTypedStepsAreRounded) {
    auto& manager = Start();
    manager.UpdateMpTableFieldSi(0, MpColSpeed, 0.12345678);
    EXPECT_EQ(View()[0].Speed(), 0.123);
    Steps()[0].ManualInput = false;
    manager.UpdateMpTableView();
    EXPECT_EQ(View()[0].Speed(), 0.12345678);
}

TEST_F(TMpManagerTest, EditedTextsAreReadInTheUnitOfTheColumn) {
    auto& manager = Start();
    EXPECT_EQ(manager.ConvertMpEditInputToSi("250", MpColStroke), 0.25);
    EXPECT_EQ(manager.ConvertMpEditInputToSi("0,5", MpColSpeed), 0.5);
    EXPECT_EQ(manager.ConvertMpEditInputToSi(".", MpColSpeed), std::nullopt);
}

TEST_F(TMpManagerTest, SystemParametersFillTheTableOnce) {
    auto& manager = Start();
    auto& task = *gMotionTask_Input;
    task.UsableLength.Value = 0.4;
    task.MovedMassMax.Value = 8;
    task.ExternalForceMaxAbs.Value = 20;
    manager.UpdateMpTableInitialSteps();
    EXPECT_EQ(Steps()[0].StrokeInput, 0.4);
    EXPECT_EQ(Steps()[1].MovingMass(), 8);
    EXPECT_EQ(Steps()[0].Force, -20);
    EXPECT_EQ(View()[1].Force, -20);
    task.MovedMassMax.Value = 9;
    manager.UpdateMpTableInitialSteps();
    EXPECT_EQ(Steps()[1].MovingMass(), 8);
}

TEST_F(TMpManagerTest, MaximaAreThoseOfTheCurrentTable) {
    auto& manager = Start();
    EXPECT_TRUE(manager.AreAllDynamicMpValuesZero());
    auto& task = *gMotionTask_Input;
    task.IsActiveExtForceType = false;
    task.AssemblyPosAxial.Value = std::numbers::pi / 2;
    manager.UpdateMpTableFieldSi(0, MpColMass, 5.0);
    manager.UpdateMpTableFieldSi(1, MpColMass, 0.0);
    const auto load = manager.GetMaxMpTableValue(112);
    EXPECT_NEAR(load.Value, 49.05, 1e-9);
    EXPECT_EQ(load.Sign, -1);
    EXPECT_EQ(load.Step, 0);

    EXPECT_EQ(manager.GetMpTableMaxMovingMass(), 5);
    manager.UpdateMpTableFieldSi(1, MpColMass, 7.0);
    EXPECT_EQ(manager.GetMpTableMaxMovingMass(), 7);
    EXPECT_EQ(manager.GetMpTableMaxStroke(), 0.5);
    EXPECT_EQ(manager.GetMpTableMaxForce(), 100);

    for (const auto column : {MpColSpeed, MpColAcceleration, MpColDeceleration}) {
        manager.UpdateMpTableFieldSi(0, column, 1.0);
        EXPECT_EQ(manager.GetMaxMpTableValue(15).Value, 0);
    }
    manager.UpdateMpTableFieldSi(0, MpColTravelTime, 2.0);
    EXPECT_EQ(manager.GetMaxMpTableValue(15).Value, 1);
    EXPECT_FALSE(manager.AreAllDynamicMpValuesZero());
}

TEST_F(TMpManagerTest, HintsBlockTheNextAction) {
    auto& manager = Start();
    Faults()[1].MessageText = "hint";
    const struct {
        double StrokeCode;
        TMotionProfileGridColumns Column;
        bool Allowed;
    } cases[] = {{2, MpColStroke, false}, {1, MpColStroke, true}, {1, NoMpCol, false}, {2, MpColMass, true}};
    for (const auto& c : cases) {
        Faults()[1].StrokeInput = c.StrokeCode;
        gHelpMessageData.Init();
        EXPECT_EQ(manager.CheckMpFaultsList(c.Column), c.Allowed) << c.StrokeCode << " " << int(c.Column);
        EXPECT_EQ(gHelpMessageData.MessageText, c.Allowed ? "" : "hint");
    }
    EXPECT_FALSE(manager.CheckStep(1));
    Faults()[1].StrokeInput = 0;
    EXPECT_TRUE(manager.CheckStep(1));
    EXPECT_TRUE(manager.CheckMpFaultsList(NoMpCol));
}

TEST_F(TMpManagerTest, BackupTellsWhetherTheTableChanged) {
    auto& manager = Start();
    EXPECT_TRUE(manager.IsModified());
    manager.BackupMpSteps();
    EXPECT_FALSE(manager.IsModified());
    manager.UpdateMpTableFieldSi(1, MpColPauseTime, 0.3);
    EXPECT_TRUE(manager.IsModified());
}

TEST_F(TMpManagerTest, CalculatorInputsChangeTheirUnits) {
    auto& inputs = Start().MpCalcInputMgr;
    EXPECT_EQ(inputs.GetScaleUnit(201), "mm");
    EXPECT_EQ(inputs.ReadScaleFactorFromInputValue(201), 1000);
    inputs.GetNextScaleUnit(201);
    EXPECT_EQ(inputs.GetScaleUnit(201), "cm");
    inputs.ResetScaleIndex(201);
    EXPECT_EQ(inputs.GetScaleUnit(201), "mm");
    inputs.GetNextScaleUnit(202);
    EXPECT_EQ(inputs.GetScaleUnit(202), "mm");
    EXPECT_ANY_THROW(inputs.ReadScaleFactorFromInputValue(9));
}

}  // namespace
