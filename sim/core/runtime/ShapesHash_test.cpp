#include <gtest/gtest.h>

#include "sim/core/runtime/Shapes.h"

namespace TallowSimCoreLib::Game {
namespace {

// Many of these lines end exactly on an edge of the ramp, where the last bit of a floating-point number decides. ARM has
// instructions that multiply and add without rounding in between: if the compiler used them, 42 lines fewer would hit.
TEST(RightTriangularPrism, IsHitByTheSameLinesEverywhere) {
    constexpr int kLength = 7;
    int hits = 0;
    for (bool isSlopeUpRightToLeft : {false, true}) {
        const RightTriangularPrism ramp = {{0, 0, kLength, kLength - 1, 0, 1}, isSlopeUpRightToLeft};
        for (int left = -kLength; left <= kLength; ++left) {
            for (int right = left; right <= 2 * kLength; ++right) {
                for (int low = 0; low <= kLength; ++low) {
                    for (int high = low; high <= kLength; ++high)
                        hits += ramp.SlopeSurfaceIntersects({left, low, right, high, 0, 1});
                }
            }
        }
    }
    EXPECT_EQ(hits, 8266);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
