#include "core/TClassRegistry.h"

#include <gtest/gtest.h>

namespace {
struct IFirst : virtual IInterface {};
struct ISecond : virtual IInterface {
    virtual int Value() const = 0;
};
struct IOther : virtual IInterface {};
struct TBoth : IFirst, ISecond {
    int Value() const override { return 5; }
};
}  // namespace

TEST(ClassRegistry, CreatesANewObjectBehindTheAskedInterface) {
    TClassRegistry::Register<TBoth>("uBoth.TBoth");
    const auto first = TClassRegistry::Create<ISecond>("uBoth.TBoth");
    ASSERT_TRUE(first);
    EXPECT_EQ(first->Value(), 5);
    EXPECT_NE(TClassRegistry::Create<ISecond>("uBoth.TBoth"), first);
    EXPECT_FALSE(TClassRegistry::Create<IOther>("uBoth.TBoth"));
    EXPECT_FALSE(TClassRegistry::Create<IFirst>("uBoth.TUnknown"));
}
