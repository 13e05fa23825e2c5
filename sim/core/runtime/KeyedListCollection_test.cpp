/*
 * Checks with one sequence of calls that Add refuses a key that exists, that Set overwrites its
 * value in place, and that both keep the order of the keys.
 */
#include "sim/core/runtime/KeyedListCollection.h"

#include <gmock/gmock.h>
#include <string>

namespace TallowSimCoreLib::Game {
namespace {

TEST(KeyedListCollection, ListsValuesInTheOrderInWhichTheirKeysWereAdded) {
    KeyedListCollection<int, std::string> collection;
    EXPECT_TRUE(collection.Add(3, "three"));
    EXPECT_TRUE(collection.Add(1, "one"));
    EXPECT_FALSE(collection.Add(3, "other"));
    collection.Set(2, "one");
    collection.Set(2, "two");
    // Key 3 was added first, so "drei" takes over position 0 from "three".
    collection.Set(3, "drei");

    EXPECT_THAT(collection.ReadOnlyList(), testing::ElementsAre("drei", "one", "two"));
    EXPECT_THAT(collection.Keys(), testing::ElementsAre(3, 1, 2));
    EXPECT_EQ(collection.Get(3), "drei");
    EXPECT_EQ(collection.Find(4), nullptr);
    EXPECT_THROW(collection.Get(4), std::out_of_range);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
