#include <gtest/gtest.h>

#include "model/TMassMomentOfInertia.h"

using enum TMMoIMode;

// Masses and inertias worked out by hand; lengths in mm.
TEST(MassMomentOfInertia, FollowsFromShapeAndMaterial) {
    constexpr double steel = 7800, aluminium = 2700;
    constexpr TLoadBody impossible{0, 0, false};
    const struct {
        TMMoIMode Body;
        double Density, Lengths[3], Excentricity;
        TLoadBody Expected;
    } cases[] = {
        {mmRotor, steel, {300, 20}, 0, {11.027, 0.12405}},
        {mmRotor, steel, {300, 20}, 50, {11.027, 0.15162}},
        {mmRotor, steel, {300, -20}, -50, {11.027, 0.15162}},
        {mmSquare, aluminium, {200, 100, 50}, 0, {2.7, 0.01125}},
        {mmSquare, aluminium, {200, 100, 50}, 100, {2.7, 0.03825}},
        {mmShaftAxial, steel, {50, 30, 500}, 0, {4.901, 0.002083}},
        {mmShaftAxial, steel, {50, -30, 500}, 0, {4.901, 0.002083}},
        {mmShaftAcross, steel, {50, 30, 500}, 0, {4.901, 0.10314}},
        {mmShaftAxial, steel, {50, 50, 500}, 0, impossible},
        {mmShaftAcross, steel, {50, -60, 500}, 0, impossible},
        {mmShaftAxial, steel, {0, 0, 500}, 0, {}},
    };
    for (const auto& [body, density, lengths, excentricity, expected] : cases) {
        TMassMomentOfInertia load;
        load.MMOIMode = body;
        load.SetDensity(density);
        load.Excentricity.Value = excentricity / 1000;
        load.Dimension1_SetValue(lengths[0] / 1000);
        load.Dimension2_SetValue(lengths[1] / 1000);
        load.Dimension3_SetValue(lengths[2] / 1000);
        const TLoadBody found = load.Calculate();
        const auto name = testing::Message() << int(body) << ' ' << lengths[1] << ' ' << excentricity;
        EXPECT_NEAR(found.Mass, expected.Mass, 0.0005) << name;
        EXPECT_NEAR(found.Inertia, expected.Inertia, expected.Inertia / 5000) << name;
        EXPECT_EQ(found.IsPossible, expected.IsPossible) << name;
    }
}
