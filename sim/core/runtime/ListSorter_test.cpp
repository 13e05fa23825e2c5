#include "sim/core/runtime/ListSorter.h"

#include <gtest/gtest.h>
#include <cctype>
#include <string>

namespace TallowSimCoreLib::Game {
namespace {

// Sorts letters and ignores their case. So the case shows in which order equal elements end up.
std::string Sorted(std::string letters) {
    ListSorter::Sort(letters, [](char a, char b) { return std::tolower(a) - std::tolower(b); });
    return letters;
}

TEST(ListSorter, Sorts) {
    EXPECT_EQ(Sorted(""), "");
    EXPECT_EQ(Sorted("a"), "a");
    EXPECT_EQ(Sorted("thequickbrownfoxjumpsoverlazydogs"), "abcdeefghijklmnoooopqrrsstuuvwxyz");
}

TEST(ListSorter, LeavesEqualElementsInAFixedOrder) {
    EXPECT_EQ(Sorted("aA"), "Aa");
    EXPECT_EQ(Sorted("Aaa"), "aaA");
    EXPECT_EQ(Sorted("bBaA"), "aAbB");
    EXPECT_EQ(Sorted("cAbBaCAbaB"), "aAaAbbBBcC");
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
