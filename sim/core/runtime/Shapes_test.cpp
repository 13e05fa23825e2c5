/*
 * Checks the shapes at their edges, where one unit decides between a hit and a miss. The cases
 * also pin down the effects of whole-number slopes, 64-bit distances and lines parallel to a ramp.
 */
#include "sim/core/runtime/Shapes.h"

#include <gtest/gtest.h>

#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

TEST(Line, HasAWholeNumberedSlope) {
    // The slope 2 / 3 truncates to 0, so the line stays at its starting height.
    EXPECT_EQ(Line(0, 0, 3, 2, 0, 0).CalculateYForX(3), 0);
    // The slope is 30 / 10 = 3 and the intercept 5 - 10 * 3 = -25, so X 12 gives 36 - 25 = 11.
    EXPECT_EQ(Line(10, 5, 20, 35, 0, 0).CalculateYForX(12), 11);
    EXPECT_EQ(Line(7, 5, 7, 90, 0, 0).CalculateYForX(7), 5) << "a vertical line";
}

TEST(Box, IntersectsLinesThatPassThroughItsHeight) {
    Box box = {.XMin = 0, .YMin = 10, .XMax = 10, .YMax = 20, .ZMin = 0, .ZMax = 10};
    struct Case {
        const char* What;
        Line Path;
        bool Meets;
    };
    // The last line overlaps the box's range on every axis, so only the height test can reject it.
    // Its slope is 10 / 2 = 5 and its intercept 23, which gives heights of 23 and 73 at the box's
    // sides, both above 20.
    for (const auto& [what, path, meets] : {
             Case{"level, inside", {0, 15, 10, 15, 5, 5}, true},
             {"touching the corner", {10, 20, 15, 20, 10, 12}, true},
             {"beside it along the lane", {11, 15, 15, 15, 5, 5}, false},
             {"in the next lane", {0, 15, 10, 15, 11, 12}, false},
             {"from below it to above it", {0, 0, 10, 30, 5, 5}, true},
             {"steep, and above it over its whole length", {-1, 18, 1, 28, 5, 5}, false},
         })
        EXPECT_EQ(box.Inersects(path), meets) << what;
}

TEST(Box, MeasuresDistancesFromItsLowestCornerIn64Bits) {
    Box box = {.XMin = 1, .YMin = 2, .XMax = 9, .YMax = 9, .ZMin = 3, .ZMax = 9};
    // The differences are 100000, -1 and 2, so the sum is 10^10 + 1 + 4, which does not fit in 32
    // bits.
    EXPECT_EQ(box.CalculateDistanceSquaredFromMin({100001, 1, 5}), 10'000'000'005);
}

TEST(RightTriangularPrism, IsHitWhereItsSlopeReachesTheHeightOfTheProjectile) {
    Box ramp = {.XMin = 0, .YMin = 0, .XMax = 10000, .YMax = 5000, .ZMin = 0, .ZMax = 10000};
    // The ramp rises one unit for every two along X, so it reaches height 2000 at X 4000, or at X
    // 6000 when mirrored. Each of the next two lines covers one of these points. The third is one
    // unit outside the ramp's Z range.
    Line before = {3000, 2000, 5000, 2000, 5000, 5000};
    Line behind = {5000, 2000, 7000, 2000, 5000, 5000};
    Line besides = {3000, 2000, 5000, 2000, 10001, 10001};

    RightTriangularPrism risesAwayFromHouse = {ramp, false};
    EXPECT_TRUE(risesAwayFromHouse.SlopeSurfaceIntersects(before));
    EXPECT_FALSE(risesAwayFromHouse.SlopeSurfaceIntersects(behind));
    EXPECT_FALSE(risesAwayFromHouse.SlopeSurfaceIntersects(besides));

    RightTriangularPrism risesTowardsHouse = {ramp, true};
    EXPECT_FALSE(risesTowardsHouse.SlopeSurfaceIntersects(before));
    EXPECT_TRUE(risesTowardsHouse.SlopeSurfaceIntersects(behind));

    // This line lies in the surface itself, so it has no single crossing point and counts as a
    // miss.
    Line alongTheSlope = {2000, 1000, 4000, 2000, 5000, 5000};
    EXPECT_FALSE(risesAwayFromHouse.SlopeSurfaceIntersects(alongTheSlope));
}

TEST(Rect, OverlapsHitboxesThatTouchIt) {
    Rect rect = {.XMin = 100, .ZMin = 100, .XMax = 200, .ZMax = 200};
    HitboxComponent hitbox;
    hitbox.SetXMin(-10);
    hitbox.SetXMax(20);
    hitbox.SetZMin(-5);
    hitbox.SetZMax(5);
    struct Case {
        int32_t X, Z;
        bool Overlaps;
    };
    // The hitbox reaches from 10 below to 20 above the position along X, and 5 either way along Z.
    // At X 80 it ends at 100 and touches the rectangle; at X 79 it ends at 99 and misses.
    for (auto [x, z, overlaps] : {Case{80, 150, true},
                                  {79, 150, false},
                                  {210, 150, true},
                                  {211, 150, false},
                                  {150, 95, true},
                                  {150, 94, false},
                                  {150, 205, true},
                                  {150, 206, false}}) {
        PositionComponent position;
        position.SetX(x);
        position.SetZ(z);
        EXPECT_EQ(rect.Overlaps(hitbox, position), overlaps) << x << ", " << z;
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
