#include <gtest/gtest.h>

#include "database/TDatabaseCon.h"
#include "support/TTestWorld.h"

TEST(TestWorld, HoldsTheSmallCatalogue) {
    TTestWorld world;
    EXPECT_GT(gDatabase->GetTable(QStringLiteral("ZylElkMaster"))->RecordCount(), 2000);
    EXPECT_EQ(world.TakeErrors(), QStringList());
}
