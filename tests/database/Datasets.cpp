#include <gtest/gtest.h>

#include "database/TDatabaseCon.h"
#include "support/TTestWorld.h"

TEST(TestWorld, HoldsTheSmallCatalogue) {
    TTestWorld world;
    EXPECT_EQ(gDatabase->GetTable(QStringLiteral("ZylElkMaster"))->RecordCount(), 2600);
    EXPECT_EQ(world.TakeErrors(), QStringList());
}
