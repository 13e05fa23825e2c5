/*
 * Checks how a position is scaled, copied to and from components, and turned into text.
 */
#include "sim/core/runtime/Position.h"

#include <gtest/gtest.h>

#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

// -3 * 0.5 is -1.5, which truncates to -1, whereas rounding down would give -2.
TEST(Position, IsScaledByTruncatingEachAxis) { EXPECT_EQ((Position{3, -3, 7} * 0.5f), (Position{1, -1, 3})); }

TEST(Position, ConvertsToAndFromComponents) {
    PreviousPositionComponent previous;
    Position{1, 2, 3}.CopyTo(previous);
    EXPECT_EQ(Position::FromComponent(previous), (Position{1, 2, 3}));

    // Vy is left unset, so the 0 expected below is the component's default.
    VelocityComponent velocity;
    velocity.SetVx(-333);
    velocity.SetVz(5);
    EXPECT_EQ(Position::FromComponent(velocity), (Position{-333, 0, 5}));
}

TEST(Position, HasATextForm) { EXPECT_EQ((Position{1, -2, 3}.ToString()), "(X: 1 Y: -2 Z: 3)"); }

}  // namespace
}  // namespace TallowSimCoreLib::Game
