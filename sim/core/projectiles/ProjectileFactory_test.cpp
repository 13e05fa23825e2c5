#include "sim/core/projectiles/ProjectileFactory.h"

#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/projectiles/Projectile_testing.h"
#include "sim/core/runtime/MtRandom.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class LinearProjectiles : public ProjectileTest {
  protected:
    EventRecorder<ProjectileSpawnedEventArgs> _spawned{context.Output};
};

TEST_F(LinearProjectiles, StartAtTheSpawnPointAndFlyAlongTheLane) {
    GameEntity& shot =
        Shoot("LinearProjectile { SpeedInCentigridsPerSec: 300  SpawnOffsetInCentigrids { X: 5 } }");
    EXPECT_EQ(PositionOf(shot), (Position{15000 + 3500, 6000, 25000}));
    ASSERT_EQ(_spawned.Events.size(), 1);
    EXPECT_EQ(_spawned.Events[0].InstanceId, IdOf(shot));
    EXPECT_EQ(_spawned.Events[0].SourceId, IdOf(*plant));
    EXPECT_EQ(_spawned.Events[0].Position, PositionOf(shot));
    EXPECT_EQ(_spawned.Events[0].Velocity, (Position{1000, 0, 0}));
    EXPECT_EQ(_spawned.Events[0].ConsumedProjectileId, InstanceId::InvalidId);

    Fly();
    Fly();
    EXPECT_EQ(PositionOf(shot), (Position{18500 + 2000, 6000, 25000}));
}

TEST_F(LinearProjectiles, TurnToTheirTargetOnlyIfOrientTowardsTargetIsSet) {
    const InstanceId behind = IdOf(SpawnAt(kZombie, 14999)), beneath = IdOf(SpawnAt(kZombie, 15000));
    struct {
        const char* OrientTowardsTarget;
        InstanceId Target;
        DirectionType Orientation;
        int32_t X;
    } cases[] = {
        {"false", behind, DIRECTION_TYPE_RIGHT, 18000},
        {"true", behind, DIRECTION_TYPE_LEFT, 12000},
        {"true", beneath, DIRECTION_TYPE_RIGHT, 18000},
        {"true", InstanceId::InvalidId, DIRECTION_TYPE_RIGHT, 18000},
    };
    for (const auto& each : cases) {
        const GameEntity& shot = Shoot(std::string("LinearProjectile { SpeedInCentigridsPerSec: 100"
                                                   " OrientTowardsTarget: ") +
                                           each.OrientTowardsTarget + "}",
                                       each.Target);
        SCOPED_TRACE(&each - cases);
        EXPECT_EQ(shot.Get<OrientationComponent>().Value(), each.Orientation);
        EXPECT_EQ(shot.Get<PositionComponent>().X(), each.X);
        EXPECT_EQ(shot.Get<VelocityComponent>().Vx(), each.Orientation == DIRECTION_TYPE_LEFT ? -333 : 333);
    }
}

// Replays depend on how many random numbers each projectile draws.
TEST_F(LinearProjectiles, DrawRandomNumbersForOffsetsAndAdditionalPassThroughs) {
    const std::pair<const char*, int> cases[] = {
        {"LinearProjectile { PassThroughTargets { Base: 2 } PercentChanceForAdditionalPassThroughTargets: 50 "
         "}",
         0},
        {"LinearProjectile { AdditionalPassThroughTargets { Base: 1 } }", 1},
        {"LinearProjectile { HorizontalOffset { Min { Base: 3 } Max { Base: 3 } } VerticalOffset {} }", 2},
    };
    for (const auto& [actionType, draws] : cases) {
        const int64_t before = context.Rng.CallCount();
        Shoot(actionType);
        EXPECT_EQ(context.Rng.CallCount() - before, draws) << actionType;
    }
}

TEST_F(LinearProjectiles, HaveTheRangeAndThePassThroughsOfTheirDefinition) {
    GameEntity& piercing = Shoot(
        "LinearProjectile { PassThroughTargets { Base: 2 } AdditionalPassThroughTargets { Base: 3 }"
        " PercentChanceForAdditionalPassThroughTargets: 100  MaxTravelDistanceXInCentigrids: 300 }");
    EXPECT_EQ(piercing.Get<PassThroughComponent>().MaxPassThroughs(), 5);
    EXPECT_EQ(piercing.Get<MaxTravelDistanceComponent>().DistanceSquared(), 30000 * 30000);
    EXPECT_EQ(piercing.Get<MaxTravelDistanceComponent>().StartX(), 18000);

    GameEntity& plain = Shoot("LinearProjectile {}");
    EXPECT_FALSE(plain.Has<PassThroughComponent>());
    EXPECT_FALSE(plain.Has<MaxTravelDistanceComponent>());

    GameEntity& far = Shoot("LinearProjectile { MaxTravelDistanceXInCentigrids: 800 }");
    EXPECT_GT(far.Get<MaxTravelDistanceComponent>().DistanceSquared(), 46000 * 46000)
        << "the square is cut to the largest int32";
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
