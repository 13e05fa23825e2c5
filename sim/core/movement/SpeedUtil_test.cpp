#include "sim/core/movement/SpeedUtil.h"

#include <gtest/gtest.h>

#include <utility>

namespace TallowSimCoreLib::Game {
namespace {

constexpr DirectionType kLeft = DIRECTION_TYPE_LEFT, kRight = DIRECTION_TYPE_RIGHT;

TEST(SpeedUtil, ConvertsCentigridsPerSecondToUnitsPerTick) {
    for (auto [speed, perTick] : {std::pair{30, 100}, {100, 333}, {150, 499}, {300, 1000}, {-100, -334}})
        EXPECT_EQ(SpeedUtil::GetGridsPerTick(speed), perTick) << speed;
    for (auto [perTick, speed] : {std::pair{333, 100}, {-333, 100}, {0, 0}})
        EXPECT_EQ(SpeedUtil::GetSpeedXInCentigridsPerSecondFromWorldUnitsPerTickX(perTick), speed) << perTick;
}

TEST(SpeedUtil, FollowsTheOrientationAndTheAngle) {
    EXPECT_EQ(SpeedUtil::GetAngledSpeed(100, kRight, 0), (Speed{333, 0, 0}));
    EXPECT_EQ(SpeedUtil::GetAngledSpeed(100, DIRECTION_TYPE_NONE, 0), (Speed{333, 0, 0}));
    EXPECT_EQ(SpeedUtil::GetAngledSpeed(100, kRight, 45), (Speed{235, 0, 235}));
    EXPECT_EQ(SpeedUtil::GetAngledSpeed(100, kLeft, 45), (Speed{-236, 0, -236}));

    EXPECT_EQ(SpeedUtil::GetAngledSpeedFromRadians(100, kLeft, 0), (Speed{-333, 0, 0}));
    for (DirectionType orientation : {kLeft, kRight})
        EXPECT_EQ(SpeedUtil::GetAngledSpeedFromRadians(100, orientation, FixedPoint::Pi),
                  (Speed{-333, 0, 0}));
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
