#include "results/TControllerPositionListManager.h"

#include "TResultsWorld.h"
#include "core/Exceptions.h"

namespace {

class ControllerPositions : public TResultsWorld {
protected:
    using TRecord = TCONTROLLERPOSITIONRESULT;
    TControllerPositionListManager& Manager = *gControllerPositionListManager;

    void Add(const TRecord& aRecord) { Manager.ListControllerPosResult.push_back(aRecord); }
    static void Select(int aSystem, int aSteps) {
        gResultStatus_Input->SelectedSystemId = aSystem;
        gResultStatus_Input->ControllerPositionCount = aSteps;
    }
};

}  // namespace

TEST_F(ControllerPositions, FindRecordsAndMoveTheResultTable) {
    for (const int system : {3, 3, 5, 3, 8}) {
        Add({.SystemId = system, .TargetPosition = double(Manager.ListControllerPosResult.size())});
        if (system != 3) AddResult(QString("SystemId %1").arg(system));
    }
    AddResult("SystemId 3");
    EXPECT_EQ(Manager.GetControllerPositionResult(0, 5)->TargetPosition, 2);
    EXPECT_EQ(gDatabase->GetZd_Result()->Field_Get("SystemId").GetAsInteger(), 5);
    Select(3, 2);
    EXPECT_EQ(Manager.GetControllerPositionResult(1)->TargetPosition, 1);
    EXPECT_EQ(gDatabase->GetZd_Result()->Field_Get("SystemId").GetAsInteger(), 3);
    EXPECT_THROW(Manager.GetControllerPositionResult(2), TAssertion_Exception);  // only the first run counts
    EXPECT_EQ(Manager.GetControllerPositionResult(0, 4), nullptr);
    EXPECT_EQ(Manager.GetControllerPositionResult(0, 0), nullptr);

    const TRecord* first = Manager.GetControllerPositionResult(0, 5);
    Add({.SystemId = 9, .TargetPosition = 9});  // the import goes on
    EXPECT_EQ(Manager.GetControllerPositionResult(0, 9)->TargetPosition, 9);
    EXPECT_EQ(Manager.GetControllerPositionResult(0, 5), first);
    Manager.Reset();
    EXPECT_EQ(Manager.GetControllerPositionResult(0, 5), nullptr);
}

TEST_F(ControllerPositions, SumUpTheCycleOfTheSelectedSystem) {
    Add({.SystemId = 1, .PlanningTime = 99});
    Add({.SystemId = 2,
         .TargetPosition = 0.4,
         .AccelerationTime = 0.1,
         .DecelerationTime = 0.2,
         .PauseTime = 0.5,
         .PlanningTime = 1.5,
         .DutyRatio = 0.3,
         .AccelerationMax = 2,
         .DecelerationMax = -3,
         .JerkMax_Actuator = 1500,
         .FeedForceMechanicAcc = 40,
         .FeedForceMechanicDec = -90,
         .TorqueMaxAvailable_Motor = 4,
         .LoadFactorMotorMaxAbsStep = 0.4});
    Add({.SystemId = 2,
         .TargetPosition = -0.1,
         .AccelerationTime = 0.3,
         .DecelerationTime = 0.05,
         .PauseTime = 1,
         .PlanningTime = 2,
         .AccelerationMax = 1,
         .AngularAccelerationMax_Axis = 75,
         .JerkMax_Actuator = 1500,
         .FeedForceMechanicConst = 90.0000001,
         .TorqueMaxAvailable_Motor = 3,
         .LoadFactorMotorMaxAbsStep = -0.6});
    Select(2, 2);
    EXPECT_DOUBLE_EQ(Manager.UpdateDisplacementSum(), 0.9);
    EXPECT_EQ(Manager.UpdateMaxFeedForce().Value, 90);  // whatever the direction
    EXPECT_EQ(Manager.UpdateMaxFeedForce().Step, 0);    // hardly more doesn't count
    EXPECT_EQ(Manager.UpdateMaxFeedTorqueRot().Step, -1);
    EXPECT_EQ(Manager.UpdateLoadFactorMotorMaxCycle(), 0.6);
    EXPECT_EQ(Manager.ReadTorqueMaxCycle_Motor(), 4);
    EXPECT_EQ(Manager.UpdateMaxAcc_Axis(), 3);
    EXPECT_EQ(Manager.UpdateMaxAccOfStep_Axis(2), 1);
    EXPECT_DOUBLE_EQ(Manager.UpdateMinAccTime(), 0.1);
    EXPECT_DOUBLE_EQ(Manager.UpdateMinAccTimeOfStep(2), 0.1);  // with the ramp of the rotation
    EXPECT_EQ(Manager.Jerk_CtrlPosRes(1), 1500);

    const auto times = Manager.UpdateMotionTimes(), before = Manager.UpdateMotionTimesUpToStep(2);
    EXPECT_DOUBLE_EQ(times.TravelTime, 2);
    EXPECT_DOUBLE_EQ(times.PauseTime, 1.5);
    EXPECT_DOUBLE_EQ(times.DutyRatio, 2 / 3.5);
    EXPECT_DOUBLE_EQ(before.TravelTime, 1);
    gMotionTask_Input->ApplicationType = TApplicationType::AtRot;
    gMotionTask_Input->SelectedMpMode = TMotionTableType::mtMpRunUpAndContOp;
    EXPECT_EQ(Manager.UpdateMotionTimes().DutyRatio, 0.3);
    EXPECT_EQ(Manager.UpdateMaxAcc_Axis(), 75);

    Select(2, 0);
    EXPECT_EQ(Manager.UpdateMinAccTime(), 1e6);
    EXPECT_EQ(Manager.UpdateMotionTimes().TravelTime, 0);
    Select(4, 2);  // not simulated
    EXPECT_EQ(Manager.UpdateMotionTimes().TravelTime, -1);
    EXPECT_EQ(Manager.UpdateDisplacementSum(), 0);
}
