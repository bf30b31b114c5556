#include <gtest/gtest.h>

#include "model/ModelInstances.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"

using enum TApplicationType;
using enum TMotionTableType;

namespace {

auto& gLists = gMotionProfileListMgr;

class TMotionProfileLists : public testing::Test {
protected:
    TMotionProfileLists() {
        CreateModelInstances();
        gMotionTask_Input->ApplicationType = AtLin;
    }
    ~TMotionProfileLists() override {
        gLists.ResetMpLists();
        ReleaseModelInstances();
    }
    static TMotionProfileStep Step(const QString& aMode, double aStroke) {
        TMotionProfileStep step;
        step.Mode = aMode;
        step.StrokeInput = aStroke;
        return step;
    }
    std::vector<TMotionProfileStep>& fDetailed = gLists.ActiveMotionProfileList(mtMpDetail).MpTable;
    std::vector<TMotionProfileStep>& fSaved = gLists.SavedList().MpTable;
};

TEST_F(TMotionProfileLists, HeavyLoadsGetLessJerk) {
    const struct {
        TApplicationType Kind;
        bool Gear;
        double Mass, Jerk;
    } cases[] = {{AtLin, true, 0, 1500},    {AtLin, true, 1500, 1220}, {AtLin, false, 1500, 100},
                 {AtLin, false, 300, 100},  {AtLin, false, 150, 800},  {AtExpert, true, 1500, 1220},
                 {AtRot, false, 1500, 1e6}, {AtNone, false, 10, 0}};
    for (const auto& c : cases) {
        gMotionTask_Input->ApplicationType = c.Kind;
        gProductFilter_Input->GearRatiosDefault = c.Gear ? 3 : 1;
        TMotionProfileStep step;
        step.Jerk = 7;
        step.SetMovingMass(c.Mass);
        EXPECT_NEAR(step.Jerk, c.Jerk, 1e-9) << "kind " << int(c.Kind) << ", gear " << c.Gear << ", mass " << c.Mass;
    }
}

TEST_F(TMotionProfileLists, OnlyAnExactZeroCountsAsNotGiven) {
    TMotionProfileStep step;
    EXPECT_FALSE(step.Speed_Empty);
    step.SetSpeed(0);
    EXPECT_TRUE(step.Speed_Empty);
    step.SetSpeed(1e-12);
    EXPECT_FALSE(step.Speed_Empty);
}

TEST_F(TMotionProfileLists, PositionsFollowFromModeAndPreviousStep) {
    gMotionTask_Input->StartPosition = 0.05;
    fDetailed = {Step("R", 0.2), Step("A", 0.1), Step("r", -0.05), Step("x", 0.3)};
    const struct {
        const char* Mode;
        double Position, Delta;
    } expected[] = {{"R", 0.25, 0.2}, {"A", 0.1, -0.15}, {"r", 0.05, -0.05}, {"A", 0.3, 0.25}};
    for (int i = 0; i < 4; ++i) {
        gLists.UpdateDelta_MpStep(mtMpDetail, i);
        EXPECT_EQ(fDetailed[i].Mode, expected[i].Mode) << "step " << i;
        EXPECT_NEAR(fDetailed[i].AbsolutePosition, expected[i].Position, 1e-12) << "step " << i;
        EXPECT_NEAR(fDetailed[i].Delta, expected[i].Delta, 1e-12) << "step " << i;
    }
}

TEST_F(TMotionProfileLists, IsModifiedSeesWhatTheUserCanChange) {
    using S = TMotionProfileStep;
    const struct {
        const char* Change;
        void (*Apply)(S&);
        bool Modified;
    } cases[] = {
        {"nothing", [](S&) {}, false},
        {"jerk", [](S& s) { s.Jerk = 3; }, false},
        {"hint", [](S& s) { s.MessageText = "x"; }, false},
        {"rounding", [](S& s) { s.SetSpeed(0.5 + 1e-8); }, false},
        {"speed", [](S& s) { s.SetSpeed(0.51); }, true},
        {"empty flag", [](S& s) { s.TimePause_Empty = true; }, true},
        {"mode", [](S& s) { s.Mode = "a"; }, true},
        {"lateral acceleration", [](S& s) { s.LateralAccelerationZ += 1e-9; }, true},
    };
    for (const auto& c : cases) {
        S step = Step("A", 0.1);
        step.SetSpeed(0.5);
        fDetailed = fSaved = {step, step};
        c.Apply(fDetailed[1]);
        EXPECT_EQ(gLists.IsModified(), c.Modified) << c.Change;
    }
    fSaved.pop_back();
    EXPECT_TRUE(gLists.IsModified());
}

TEST_F(TMotionProfileLists, ProjectNumbersNameTheProfiles) {
    gMotionTask_Input->ApplicationType = AtRot;
    fDetailed = {Step("A", 1), Step("A", 2)};
    gLists.ActiveMotionProfileList(mtMpRunUpAndContOp).MpTable = {Step("A", 3)};
    EXPECT_EQ(gLists.GetStepCount(0), 1);
    EXPECT_EQ(gLists.GetStepCount(1), 2);
    EXPECT_EQ(gLists.GetStepCount(mtMpUsableLength), 0);
    EXPECT_EQ(gLists.CopyMpStep(0, 0).StrokeInput, 3);
    EXPECT_EQ(gLists.CopyMpStep(1, 1).StrokeInput, 2);
    gMotionTask_Input->ApplicationType = AtNone;
    EXPECT_EQ(gLists.GetStepCount(1), 0);
    EXPECT_EQ(gLists.CopyMpStep(0, 1).StrokeInput, 0);
    EXPECT_THROW(gLists.getMpStepSI(2), std::out_of_range);
}

}  // namespace
