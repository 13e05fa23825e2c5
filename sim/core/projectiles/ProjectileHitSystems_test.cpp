#include "sim/core/projectiles/ProjectileHitSystems.h"

#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/projectiles/Projectile_testing.h"

namespace TallowSimCoreLib::Game {
namespace {

using ProjectileHits = ProjectileTest;

constexpr char kShot[] = "LinearProjectile { SpeedInCentigridsPerSec: 300 }";
constexpr char kFastShot[] = "LinearProjectile { SpeedInCentigridsPerSec: 15000 }";  // five tiles in a tick

TEST_F(ProjectileHits, EndTheFlightAtTheFirstEnemyInTheLane) {
    SpawnAt(kPlant, 25000);
    SpawnAt(kZombie, 30000, 1);
    GameEntity& zombie = SpawnAt(kZombie, 35000);
    GameEntity& shot = Shoot(kShot);
    for (int tick = 0; tick < 11; ++tick)
        Fly();
    EXPECT_FALSE(shot.Has<DeadComponent>());

    Fly();  // moves the shot to the edge of the zombie's hitbox
    EXPECT_EQ(PositionOf(shot).X, 30000);
    EXPECT_EQ(TargetsOf(shot), std::vector<int32_t>{IdOf(zombie)});
    EXPECT_TRUE(shot.Has<DoActionComponent>());
    EXPECT_TRUE(shot.Has<DeadComponent>());

    EventRecorder<ProjectileCollidedEventArgs> collided(context.Output);
    const InstanceId id = IdOf(shot);
    RunTick<ResolveProjectileDeathSystem>(context);
    EXPECT_EQ(context.SimObjects.FindSimObject(id), nullptr);
    ASSERT_EQ(collided.Events.size(), 1);
    EXPECT_EQ(collided.Events[0].TargetId, IdOf(zombie));
}

TEST_F(ProjectileHits, CoverTheWholeWayFromTheSource) {
    GameEntity& jumpedOver = SpawnAt(kZombie, 40000);
    GameEntity& fast = Shoot(kFastShot);
    Fly();
    EXPECT_EQ(TargetsOf(fast), std::vector<int32_t>{IdOf(jumpedOver)});

    // This zombie is so close to the plant that the plant's projectiles begin behind its hitbox. They must
    // hit it all the same.
    GameEntity& closeBy = SpawnAt(kZombie, 11000);
    GameEntity& shot = Shoot(kShot);
    Fly();
    EXPECT_EQ(TargetsOf(shot), std::vector<int32_t>{IdOf(closeBy)});
}

// The nearest units are those that are closest to the position of the projectile after the tick, not to the
// position before the tick.
TEST_F(ProjectileHits, AreLimitedToTheNearestUnits) {
    SpawnAt(kZombie, 30000);
    const int32_t nearest = IdOf(SpawnAt(kZombie, 60000)), next = IdOf(SpawnAt(kZombie, 45000));
    GameEntity& shot =
        Shoot("LinearProjectile { SpeedInCentigridsPerSec: 15000  PassThroughTargets { Base: 1 } }");
    Fly();
    EXPECT_EQ(TargetsOf(shot), (std::vector<int32_t>{nearest, next}));
    EXPECT_TRUE(shot.Has<DeadComponent>());
}

TEST_F(ProjectileHits, CountEachUnitOnce) {
    const int32_t first = IdOf(SpawnAt(kZombie, 30000));
    GameEntity& shot =
        Shoot("LinearProjectile { SpeedInCentigridsPerSec: 300  PassThroughTargets { Base: 1 } }");
    for (int tick = 0; tick < 15; ++tick)
        Fly();
    EXPECT_EQ(TargetsOf(shot), std::vector<int32_t>{first});
    EXPECT_FALSE(shot.Has<DeadComponent>()) << "the shot is still inside the zombie, or behind it";
}

TEST_F(ProjectileHits, FollowTheTargetTypeOfTheAbility) {
    const int32_t zombie = IdOf(SpawnAt(kZombie, 30000)), ally = IdOf(SpawnAt(kPlant, 30000));
    const std::pair<TargetType, std::vector<int32_t>> cases[] = {
        {TARGET_TYPE_ENEMIES, {zombie}},
        {TARGET_TYPE_ATTACKER, {zombie}},
        {TARGET_TYPE_ALLIES, {ally}},
        {TARGET_TYPE_BOARD_LOCATION, {}},
    };
    for (const auto& [targeting, targets] : cases) {
        GameEntity& shot =
            Shoot("LinearProjectile { SpeedInCentigridsPerSec: 3000  SpawnOffsetInCentigrids { X: 70 } }",
                  InstanceId::InvalidId, targeting);
        // Begins the flight beyond the plant that fires. Otherwise, a shot at allies would hit this plant.
        shot.Get<SpawnPositionComponent>().SetX(25000);
        Fly();
        EXPECT_EQ(TargetsOf(shot), targets) << TargetType_Name(targeting);
    }
}

TEST_F(ProjectileHits, AreNotReportedWhenTheFlightEndsBeyondTheBoard) {
    GameEntity& shot = Shoot(kShot);
    shot.Get<PositionComponent>().SetX(119000);
    Fly();
    EXPECT_FALSE(shot.Has<DeadComponent>());
    Fly();
    EXPECT_TRUE(shot.Has<DeadComponent>());

    EventRecorder<ProjectileCollidedEventArgs> collided(context.Output);
    RunTick<ResolveProjectileDeathSystem>(context);
    EXPECT_TRUE(collided.Events.empty());
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
