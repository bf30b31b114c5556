#include "motion/TMotionCurve.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(TMotionCurve, PositionSpeedAndAccelerationAtATime) {
    const double jerk = 1498.13;
    const TMotionCurve twoRamps(0.5, 1, 10, 8, jerk), equalRamps(0.8, 1.5, 5.707, 5.707, jerk),
        back(-0.5, 1, 10, 8, jerk);
    const struct {
        const TMotionCurve& Curve;
        double Time, Position, Speed, Acceleration;
    } cases[] = {
        {twoRamps, 0, 0, 0, 0},
        {twoRamps, 0.05, 0.010906, 0.4666, 10},
        {twoRamps, 0.3, 0.24666, 1, 0},
        {twoRamps, 0.55, 0.48265, 0.5267, -8},
        {twoRamps, 0.6, 0.49899, 0.1267, -8},
        {twoRamps, 0.7, 0.5, 0, 0},  // in the pause
        {equalRamps, 0.8 / 6, 0.04929, 0.75, 5.707},
        {equalRamps, 0.8 / 3, 0.2, 1.5, 0},
        {equalRamps, 0.6, 0.688, 1.13, -5.707},
        {equalRamps, 0.8, 0.8, 0, 0},
        {back, 0.05, -0.010906, -0.4666, -10},
        {back, 0.55, -0.48265, -0.5267, 8},
        {TMotionCurve(0.5, 0, 10, 8, jerk), 1, 0.5, 0, 0},  // never moves: it is there at once
    };
    for (const auto& c : cases) {
        const TMotionPoint point = c.Curve.At(c.Time);
        EXPECT_NEAR(point.Position, c.Position, 5e-5) << c.Time;
        EXPECT_NEAR(point.Speed, c.Speed, 5e-4) << c.Time;
        EXPECT_NEAR(point.Acceleration, c.Acceleration, 0.05) << c.Time;
    }
    EXPECT_NEAR(twoRamps.TravelTime(), 0.6185, 5e-5);
    EXPECT_NEAR(equalRamps.AccelerationTime(), 0.2667, 1e-4);
}

TEST(TMotionCurve, TheAreaUnderTheSpeedIsTheDistance) {
    // the last two don't reach the acceleration; the last has no constant speed either
    const struct {
        double Distance, Speed, Acceleration, Deceleration, Jerk;
    } cases[] = {
        {2, 1.2, 7, 3, 900}, {-0.3, 0.4, 20, 20, 500}, {0.3, 0.4, 100, 100, 500}, {0.008, 0.1, 100, 100, 62.5}};
    for (const auto& c : cases) {
        const TMotionCurve curve(c.Distance, c.Speed, c.Acceleration, c.Deceleration, c.Jerk);
        constexpr int parts = 100000;
        const double step = curve.TravelTime() / parts;
        double area = 0;
        for (int i = 0; i < parts; ++i) area += curve.At((i + 0.5) * step).Speed * step;
        EXPECT_NEAR(area, c.Distance, 1e-8);
        EXPECT_NEAR(curve.At(curve.TravelTime() * (1 - 1e-12)).Position, c.Distance, 1e-9);
    }
}
