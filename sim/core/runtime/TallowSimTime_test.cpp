/*
 * Pins down the rounding of both time conversions, including halves, negative values and results
 * too large for 32 bits.
 */
#include "sim/core/runtime/TallowSimTime.h"

#include <gtest/gtest.h>
#include <utility>

namespace TallowSimCoreLib::Game {
namespace {

TEST(TallowSimTime, ConvertsMillisecondsToTheNearestTick) {
    // Halves are rounded away from zero: 50 ms is 1.5 ticks and gives 2, 150 ms is 4.5 ticks and
    // gives 5, and -50 ms gives -2.
    for (auto [milliseconds, ticks] : {std::pair{0, 0},
                                       {16, 0},
                                       {17, 1},
                                       {33, 1},
                                       {50, 2},
                                       {66, 2},
                                       {100, 3},
                                       {150, 5},
                                       {250, 8},
                                       {1000, 30},
                                       {60000, 1800},
                                       {-17, -1},
                                       {-50, -2}})
        EXPECT_EQ(TallowSimTime::ConvertMsToTicks(milliseconds), ticks) << milliseconds;
}

TEST(TallowSimTime, ConvertsTicksToMillisecondsRoundedDown) {
    // The stored interval is slightly less than 33 1/3 ms, so 30 ticks fall just short of 1000 ms
    // and give 999. Rounding down takes -33.3 to -34. The last two products exceed the 32-bit
    // range and are expected to stop at its maximum.
    for (auto [ticks, milliseconds] : {std::pair{1, 33},
                                       {3, 99},
                                       {15, 499},
                                       {30, 999},
                                       {1800, 59999},
                                       {-1, -34},
                                       {64424510, 2147483647},
                                       {2147483647, 2147483647}})
        EXPECT_EQ(TallowSimTime::ConvertTicksToMs(ticks), milliseconds) << ticks;
}

// Elapsed times in saved battles are multiples of this exact value.
TEST(TallowSimTime, HasAnExactTickInterval) { EXPECT_EQ(TallowSimTime::TickIntervalMs.Raw, 143165576533); }

}  // namespace
}  // namespace TallowSimCoreLib::Game
