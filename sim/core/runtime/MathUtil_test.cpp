/*
 * Pins down how MathUtil rounds, wraps, clamps and formats, mostly with values at the edges where
 * another way of rounding would give a different result.
 */
#include "sim/core/runtime/MathUtil.h"

#include <gtest/gtest.h>

#include <limits>
#include <utility>

namespace TallowSimCoreLib::Game {
namespace {

TEST(MathUtil, FloorsDivisions) {
    // -10001 / 10000 truncates to -1, and the remainder lowers it to -2. -10000 leaves no
    // remainder and stays at -1.
    for (auto [numerator, quotient] :
         {std::pair{-1, -1}, {-10000, -1}, {-10001, -2}, {0, 0}, {9999, 0}, {10000, 1}})
        EXPECT_EQ(MathUtil::FlooredDivision(numerator, 10000), quotient) << numerator;
    // Equal signs give a positive quotient, 3.5, for which truncating is already flooring.
    EXPECT_EQ(MathUtil::FlooredDivision(-7, -2), 3);
}

TEST(MathUtil, TruncatesPercentages) {
    // -350 / 100 is truncated towards zero, so the result is -3 and not -4.
    EXPECT_EQ(MathUtil::MultiplyByIntPercent(-7, 50), -3);
    EXPECT_EQ(MathUtil::MultiplyByIntPercentMille(3, 33333), 0);
    EXPECT_EQ(MathUtil::ZeroClampedMultiplyByIntPercent(500, -20), 0);
    EXPECT_EQ(MathUtil::ZeroClampedMultiplyByIntPercent(500, 20), 100);
    EXPECT_EQ(MathUtil::GetPercent(1, 3), 33);
    EXPECT_EQ(MathUtil::GetPercent(5, 0), 0);
}

TEST(MathUtil, WrapsProductsBeforeDividing) {
    // The product 10000000000 wraps around to 1410065408, which divided by 100000 gives 14100.
    EXPECT_EQ(MathUtil::MultiplyByIntPercentMille(100000, 100000), 14100);
}

TEST(MathUtil, TruncatesFloatingPoint) {
    constexpr int32_t kLowest = std::numeric_limits<int32_t>::min();
    constexpr int32_t kHighest = std::numeric_limits<int32_t>::max();
    for (auto [number, truncated] : {std::pair{-1.9, -1},
                                     {1.9, 1},
                                     {3e9, kHighest},
                                     {-3e9, kLowest},
                                     {std::numeric_limits<double>::quiet_NaN(), 0}})
        EXPECT_EQ(MathUtil::Truncate(number), truncated) << number;
}

// Both the quotient and the remainder of -1500 are negative, so the minus sign appears twice.
TEST(MathUtil, FormatsPercentages) {
    for (auto [percentMille, text] :
         {std::pair{12345, "12.345"}, {5050, "5.50"}, {7000, "7.0"}, {-1500, "-1.-500"}})
        EXPECT_EQ(MathUtil::FormatAsPercent(percentMille), text);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
