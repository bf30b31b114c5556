#include "motion/TMpAdaptionCalc.h"

#include <cmath>
#include <numbers>

#include "motion/TMotionWorld.h"

namespace {

using TMpAdaptionCalcTest = TMotionWorld;
using enum TMotionProfileGridColumns;

// What a movement really does: the jerk integrated three times in small steps of time.
struct TMotion {
    double Stroke = 0, EndSpeed = 0, TopSpeed = 0, TopAcceleration = 0, ShortestPhase = 0;
    double Time = 0, Speed = 0, Acceleration = 0;

    explicit TMotion(const TMpParameters& p) {
        const double rampUp = p.Acceleration / p.Jerk, rampDown = p.Deceleration / p.Jerk;
        const double up = p.Speed / p.Acceleration - rampUp, down = p.Speed / p.Deceleration - rampDown;
        const double constant = p.TravelTime - 2 * rampUp - up - 2 * rampDown - down;
        for (const auto& [time, jerk] : {std::pair(rampUp, p.Jerk),
                                         {up, 0.},
                                         {rampUp, -p.Jerk},
                                         {constant, 0.},
                                         {rampDown, -p.Jerk},
                                         {down, 0.},
                                         {rampDown, p.Jerk}})
            Run(time, jerk);
        EndSpeed = Speed;
    }
    void Run(double aTime, double aJerk) {
        ShortestPhase = std::min(ShortestPhase, aTime);
        const double t = aTime / 100;
        for (int i = 0; i < 100; ++i) {
            Stroke += Speed * t + Acceleration * t * t / 2 + aJerk * t * t * t / 6;
            Speed += Acceleration * t + aJerk * t * t / 2;
            Acceleration += aJerk * t;
            TopSpeed = std::max(TopSpeed, Speed);
            TopAcceleration = std::max(TopAcceleration, std::abs(Acceleration));
        }
    }
};

TEST_F(TMpAdaptionCalcTest, FormulasGiveTheValuesOfAHandCalculation) {
    TMpAdaptionCalc calc;
    calc.Jerk = 1000;
    const auto trapeze = calc.CalcTimeSumJerk(1, 10), triangle = calc.CalcTimeSumJerk(0.05, 10);
    const struct {
        const char* Name;
        double Value, Expected;
    } cases[] = {
        {"ramp", trapeze.OneJerkRamp, 0.01},
        {"constant acceleration", trapeze.AccConstant, 0.09},
        {"displacement of the phase", calc.CalculateDisplacementSumAcc(trapeze, 1), 0.055},
        {"ramp of a triangle", triangle.OneJerkRamp, std::sqrt(0.00005)},
        {"constant acceleration of a triangle", triangle.AccConstant, 0},
        {"no acceleration", calc.CalcTimeSumJerk(1, 0).Sum(), 0},
        {"travel time", calc.TimeSum(0.5, 1, 10, 10), 0.72},
        {"travel time at speed 0", calc.TimeSum(0.5, 0, 10, 10), 0},
        {"displacement", calc.TotalDisplacement(0.5, 1, 10, 10), 0.61},
        {"displacement of the phases", calc.TotalDisplacement(0, 1, 10, 10), 0.11},
        {"negative constant part", calc.TotalDisplacement(-0.2, 1, 10, 10), 0.11},
        {"speed", calc.MaxSpeedByAccelDisplaceCalc(0.61, 0.5, 10, 10), 1},
        {"speed of the products", calc.MaxSpeedByAccelDisplaceCalc(100, 0, 10, 10), 5},
        {"smaller acceleration of two", calc.MaxAccelBySpeedDisplaceCalc(0.61, 0.5, 1), 10},
        {"acceleration of the products", calc.MaxAccelBySpeedDisplaceCalc(0.61, 0.499, 2.3), 0},
        {"jerk only, acceleration", calc.AdaptAccToDisplacementJerk(0.2).Acceleration, std::cbrt(0.1 * 1e6)},
        {"jerk only, speed", calc.AdaptAccToDisplacementJerk(0.2).Speed, std::pow(0.1 * 1e6, 2.0 / 3) / 1000},
    };
    for (const auto& c : cases) EXPECT_NEAR(c.Value, c.Expected, 1e-8) << c.Name;
}

// Random steps that the check lets through, as typed into the table and as the motion calculator leaves them.
TEST_F(TMpAdaptionCalcTest, EveryValidStepCoversItsDisplacementWithinItsLimits) {
    TRandom random;
    for (const bool rotary : {false, true}) {
        if (rotary) MakeRotary();
        gMpManager = std::make_unique<TMpManager>();
        gMotionTask_Input->UsableLength.Value = 10;
        const double speedMax = gFilterOptions->ProductDataSpeedMax, accMax = TMpAdaptionCalc::AccDecMax();
        int valid = 0, differing = 0;
        for (int i = 0; i < 40000; ++i) {
            auto& step = Steps()[0];
            step = {};
            step.ManualInput = random.Chance();
            step.SetMovingMass(rotary ? 0.1 : random(0.01, 10));
            step.StrokeInput = step.AbsolutePosition = step.Delta = random(1e-5, rotary ? 100 : 10);
            step.SetSpeed(random.Chance() ? random(speedMax / 3000, speedMax) : 0);
            step.SetAcceleration(random.Chance() ? random(accMax / 1000, accMax) : 0);
            step.SetDeceleration(random.Chance()   ? random(accMax / 1000, accMax)
                                 : random.Chance() ? step.Acceleration()
                                                   : 0);
            step.SetTimeTravel(random.Chance() ? random(0.01, 100) : 0);
            step.SetStroke_v(!step.Speed_Empty && random.Chance() ? step.Delta * random(0.01, 1) : 0);
            step.Time_v_Empty = true;
            if (!gMpManager->MpDiagnosis.UpdateMpInputValidity(step)) continue;
            ++valid;
            differing += step.Acceleration() != step.Deceleration();

            const auto p = gMpManager->MpAdaptionCalc.CreateDiagramParameters().value();
            const TMotion motion(p);
            const double rounding = 1e-9 * speedMax;
            const auto [acceleration, deceleration] = gMpManager->MpAdaptionCalc.CreateAccDecInputs(step);
            const bool right = std::abs(motion.Stroke - step.Delta) < 1e-6 && std::abs(motion.EndSpeed) < rounding &&
                               motion.TopSpeed < (step.Speed_Empty ? speedMax : step.Speed()) + rounding &&
                               p.Acceleration < acceleration * (1 + 1e-9) &&
                               p.Deceleration < deceleration * (1 + 1e-9) &&
                               motion.TopAcceleration < std::max(acceleration, deceleration) * (1 + 1e-9) &&
                               motion.ShortestPhase > -1e-9;
            ASSERT_TRUE(right) << "rotary " << rotary << ", displacement " << step.Delta << ", speed " << step.Speed()
                               << ", acceleration " << step.Acceleration() << ", deceleration " << step.Deceleration()
                               << ": covers " << motion.Stroke << ", speed " << motion.TopSpeed << " at the end "
                               << motion.EndSpeed << ", acceleration " << motion.TopAcceleration << ", shortest phase "
                               << motion.ShortestPhase;
        }
        EXPECT_GT(valid, 5000) << "rotary " << rotary;
        EXPECT_GT(differing, 1000) << "rotary " << rotary;
    }
}

TEST_F(TMpAdaptionCalcTest, TravelTimeIsMetAtAFixedSpeed) {
    TMpAdaptionCalc calc;
    calc.Jerk = 1500;
    const struct {
        double Time, Stroke, Speed;
    } cases[] = {{0.8, 0.5, 1}, {300, 1, 0.005}, {1500, 1, 0.001}, {1.2, 0.5, 0.5}};
    for (const auto& c : cases) {
        const auto found = calc.AdaptAccelAndSpeedDisplace(c.Time, c.Stroke, c.Speed);
        const double time =
            calc.TimeSum(found.Displacement_SpeedConst, c.Speed, found.Acceleration, found.Acceleration);
        EXPECT_NEAR(time, c.Time, 1e-9) << c.Stroke << " m at " << c.Speed << " m/s";
        EXPECT_NEAR(
            calc.TotalDisplacement(found.Displacement_SpeedConst, c.Speed, found.Acceleration, found.Acceleration),
            c.Stroke, 1e-9);
    }
    EXPECT_EQ(calc.AdaptAccelAndSpeedDisplace(3, 0.5, 0.5).Displacement_SpeedConst, 0) << "takes less time";
    EXPECT_EQ(calc.AdaptAccelAndSpeedDisplace(0.5, 0.5, 1).Acceleration, 0) << "impossible";
    EXPECT_EQ(calc.AdaptAccelAndSpeedDisplace(1, 0.5, 1).Displacement_SpeedConst, 0);
}

TEST_F(TMpAdaptionCalcTest, TravelTimeIsMetAtFixedAccelerations) {
    TMpAdaptionCalc calc;
    calc.Jerk = 1000;
    const struct {
        double Time, Stroke, Acceleration, Deceleration;
    } cases[] = {{0.72, 0.61, 10, 10}, {1, 0.5, 10, 4}, {60, 1, 5, 5}, {900, 1, 5, 50}};
    for (const auto& c : cases) {
        const auto found = calc.AdaptSpeedAndSpeedDisplace(c.Time, c.Stroke, c.Acceleration, c.Deceleration);
        const double time = calc.TimeSum(found.Displacement_SpeedConst, found.Speed, c.Acceleration, c.Deceleration);
        EXPECT_NEAR(time / c.Time, 1, 1.1e-4) << c.Time << " s";
        EXPECT_LT(found.Displacement_SpeedConst, c.Stroke) << c.Time << " s";
    }
    EXPECT_EQ(calc.AdaptSpeedAndSpeedDisplace(1, 0, 10, 10).Speed, 0);
}

TEST_F(TMpAdaptionCalcTest, ShortestTimeIsThatOfTheFastestMovement) {
    gMpManager = std::make_unique<TMpManager>();
    auto& calc = gMpManager->MpAdaptionCalc;
    calc.Jerk = 1000;
    TMotionProfileStep step;
    step.Delta = -0.2;
    step.Speed_Empty = step.Acceleration_Empty = step.Deceleration_Empty = true;
    // Jerk alone: four ramps of (s / 2J)^(1/3). The products' 50 m/s² are not reached.
    EXPECT_NEAR(calc.CreateMinTravelTimeSimpleMP(step), 4 * std::cbrt(0.2 / 2000), 1e-6);
    // A speed just below the highest one may not take longer than the slower triangle needs.
    step.SetSpeed(2);
    const double ramp = std::sqrt(2.0 / 1000);
    EXPECT_NEAR(calc.CreateMinTravelTimeSimpleMP(step), 4 * ramp + (0.2 - 2 * 2 * ramp) / 2, 1e-9);
}

TEST_F(TMpAdaptionCalcTest, WrittenBackStepKeepsItsDirection) {
    gMpManager = std::make_unique<TMpManager>();
    auto& calc = gMpManager->MpDiagnosis.MpAdaptionCalc;
    for (const QString mode : {"R", "A"}) {
        Steps()[0].AbsolutePosition = 0.5;
        Steps()[1].Mode = mode;
        Steps()[1].Delta = -0.3;
        Steps()[1].Force = 7;
        gUserSelected_Input->SelectedMpStepEdit = 1;
        calc.AssignMpCalcStep();
        calc.MpStepCopyForCalc->Delta = 0.25;
        calc.MpStepCopyForCalc->SetSpeed(1);
        calc.CopyMpCalcStepToMpTableStepSi();
        const auto& step = Steps()[1];
        EXPECT_EQ(step.Delta, -0.25);
        EXPECT_EQ(step.AbsolutePosition, 0.25);
        EXPECT_EQ(step.StrokeInput, mode == u"R" ? -0.25 : 0.25);
        EXPECT_EQ(step.Speed(), 1);
        EXPECT_EQ(step.Force, 7);
        EXPECT_FALSE(step.ManualInput || step.Acceleration_Empty);
    }
}

TEST_F(TMpAdaptionCalcTest, WrittenBackAngleBeginsAtTheStartPosition) {
    MakeRotary();
    gMotionTask_Input->StartPosition = 0.5;
    gMpManager = std::make_unique<TMpManager>();
    auto& calc = gMpManager->MpDiagnosis.MpAdaptionCalc;
    EXPECT_NEAR(calc.MpStepCopyForCalc->Delta, std::numbers::pi / 2 - 0.5, 1e-12);
    calc.CopyMpCalcStepToMpTableStepSi();
    gMpManager->CheckMpInputs();
    EXPECT_NEAR(Steps()[0].Delta, std::numbers::pi / 2 - 0.5, 1e-12);
}

TEST_F(TMpAdaptionCalcTest, ConstantSpeedValuesFollowEachOther) {
    const struct {
        double Speed, Stroke, Time, Input;
        TMotionProfileGridColumns Column;
        double ExpectedStroke, ExpectedTime;
    } cases[] = {
        {0.5, 0, 0, 0.2, MpColStroke_v, 0.2, 0.4}, {0.5, 0, 0, 0.4, MpColTime_v, 0.2, 0.4},
        {0, 0, 0, 0.2, MpColStroke_v, 0.2, 0},     {0.5, 0.2, 0.4, 0, MpColTime_v, 0, 0},
        {0.5, 0.2, 0, 0, MpColTime_v, 0.2, 0},
    };
    for (const auto& c : cases) {
        TMotionProfileStep step;
        step.SetSpeed(c.Speed);
        step.SetStroke_v(c.Stroke);
        step.SetTime_v(c.Time);
        TMpAdaptionCalc::CreateSpeedValueDetails(step, c.Input, c.Column);
        EXPECT_NEAR(step.Stroke_v(), c.ExpectedStroke, 1e-12);
        EXPECT_NEAR(step.Time_v(), c.ExpectedTime, 1e-12);
    }
}

TEST_F(TMpAdaptionCalcTest, TravelTimeIsExactOnlyWhenTheOtherValuesGiveIt) {
    gMpManager = std::make_unique<TMpManager>();
    for (const auto& [time, relation] : {std::pair(0.72, "="), {0.7203, "="}, {0.8, "<="}, {0., ""}}) {
        auto& step = Steps()[0];
        step.Jerk = 1000;
        step.SetTimeTravel(time);
        step.SetSpeed(1);
        step.SetStroke_v(0.5);
        step.SetAcceleration(10);
        step.SetDeceleration(10);
        gMpManager->MpAdaptionCalc.UpdateCompare_t_MpStep(0);
        EXPECT_EQ(step.Compare_t, relation) << time;
    }
}

}  // namespace
