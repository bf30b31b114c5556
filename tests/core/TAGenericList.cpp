#include "core/TAGenericList.h"

#include <gtest/gtest.h>

#include <memory>

namespace {

TEST(TAGenericList, AlwaysHasASelectedItemUnlessEmpty) {
    TAGenericList<std::shared_ptr<int>> list;
    EXPECT_EQ(list.SelectedItem(), nullptr);
    const auto first = std::make_shared<int>(1), second = std::make_shared<int>(2);
    EXPECT_EQ(list.Add(first), 0);
    EXPECT_EQ(list.Add(second), 1);
    list.SetSelectedItemIndex(1);
    EXPECT_EQ(list.SelectedItem(), second);
    list.Remove(second);
    EXPECT_EQ(list.SelectedItem(), first);
    list.Add(second);
    EXPECT_EQ(list.SelectedItemIndex(), 0);  // the removed selection doesn't come back
    EXPECT_EQ(list.getItem(7), nullptr);
}

}  // namespace
