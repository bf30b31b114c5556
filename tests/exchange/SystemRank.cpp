#include "exchange/SystemRank.h"

#include <gtest/gtest.h>

TEST(SystemRank, JoinsTheProductStatesOfAxisAndDrive) {
    const struct {
        int Mechanical, Drive, Preference;
    } states[] = {{4, 4, 4},  {20, 4, 4},  {20, 20, 20}, {-99, 4, -99}, {4, -99, -99}, {8, 4, 8}, {2, 4, 2},
                  {32, 2, 2}, {32, 4, 32}, {36, 4, 36},  {20, 32, 32},  {2, 20, 2},    {20, 8, 8}};
    for (const auto& state : states)
        EXPECT_EQ(CombinePreference(state.Mechanical, state.Drive), state.Preference)
            << state.Mechanical << ' ' << state.Drive;
    const struct {
        int Mechanical, Drive, SalesStatus;
    } sales[] = {{4, 4, 4}, {4, 32, 32}, {4, 512, 4}, {36, 4, 32}, {-99, 4, -99}, {1, 4, 512}, {7, 7, 7}};
    for (const auto& status : sales)
        EXPECT_EQ(CombineSalesStatus(status.Mechanical, status.Drive), status.SalesStatus)
            << status.Mechanical << ' ' << status.Drive;
}

TEST(SystemRank, PrefersSimpleSystems) {
    const std::pair<TRankedSystem, int> systems[] = {
        {{10, false, "$$$-None", "0", 1}, 10},
        {{10, true, "$$$-None", "1161", 3}, 242},
        {{10, false, "PU1-Z", "1143", 5}, 18},
        {{10, false, "PU2", "1112", 20}, 16},
    };
    for (const auto& [system, rank] : systems) EXPECT_EQ(SystemRank(system), rank) << &system - &systems[0].first;
    EXPECT_EQ(BuildLfdCode({}, {}, "123"), "0000000000000000000000123");
}
