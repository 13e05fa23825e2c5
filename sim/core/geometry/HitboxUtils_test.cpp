#include "sim/core/geometry/HitboxUtils.h"

#include <gtest/gtest.h>

#include "sim/core/runtime/EntityContext.h"
#include "simcore/components/HitboxComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

TEST(HitboxUtils, GivesAUnitTheHitboxOfItsDefinition) {
    HitboxDefinition definition;
    definition.SetWidthInCentigrids(150);
    definition.SetHeightInCentigrids(200);
    definition.SetBreadthInCentigrids(100);
    definition.SetIgnoresCollisions(true);
    definition.SetShape(HITBOX_SHAPE_RIGHT_TRIANGLE_SLOPE_UP_RIGHT_TO_LEFT);

    EntityContext context;
    GameEntity& unit = context.CreateEntity();
    HitboxUtils::SetHitbox(unit, definition);
    EXPECT_EQ(
        HitboxBounds::FromComponent(unit.Get<HitboxComponent>()),
        (HitboxBounds{.XMin = -7500, .XMax = 7500, .YMin = 0, .YMax = 20000, .ZMin = -5000, .ZMax = 5000}));
    EXPECT_TRUE(unit.Has<IgnoresCollisionsComponent>());
    EXPECT_TRUE(unit.Get<RightTriangleHitboxComponent>().IsSlopeUpRightToLeft());

    HitboxUtils::SetHitbox(unit, HitboxDefinition());
    EXPECT_FALSE(unit.Has<IgnoresCollisionsComponent>());
    EXPECT_FALSE(unit.Has<RightTriangleHitboxComponent>());
}

TEST(HitboxUtils, CountsTheTilesBeyondTheFirst) {
    for (auto [extent, span] :
         {std::pair{10000, 0}, {10001, 1}, {20000, 1}, {20001, 2}, {0, 0}, {-1, -1}, {-10000, -1}})
        EXPECT_EQ(HitboxUtils::GetSpan(extent), span) << extent;
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
