/*
 * Checks walking, acceleration, stopping and the swept shapes on real units built from small text
 * definitions. Tick runs the three movement systems in their working order, and the tests compare
 * exact world units, so a change in rounding anywhere along the way shows up here.
 */
#include "sim/core/movement/MovementSystems.h"

#include "sim/core/combat/StatExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/movement/MovementBehaviorDecider.h"
#include "sim/core/movement/MovementUtil.h"
#include "sim/core/runtime/SimSystem_testing.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/SpawnPositionComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

// Indexes into the list of definitions below, so the two must stay in the same order.
constexpr int32_t kWalker = 0, kStopper = 1, kStander = 2;

class Movement : public UnitTest {
  protected:
    Movement() {
        Define(
            {"Faction: ZOMBIES  UnitProperties { Zombie {} }  Hitbox { WidthInCentigrids: 20 "
             "HeightInCentigrids: 90 }"
             "MovementType { Linear { ScalableSpeedInCGpS { Base: 100 } } }",
             "Faction: ZOMBIES  UnitProperties { Zombie {} }"
             "MovementType { StopAtPosition { DistanceFromHouseInCentrigrids: 300  ScalableSpeedInCGpS { "
             "Base: 30 } } }",
             "Faction: ZOMBIES  UnitProperties { Zombie {} }  MovementType { Stationary {} }"});
    }

    GameEntity& SpawnAt(int32_t id, Position position) {
        return Spawn({.Id = id, .Position = position, .UseExactPosition = true});
    }

    // The order matters: the old position must be stored before the move, and acceleration must
    // come after it.
    void Tick() { RunTick<PreviousPositionSystem, MovementSystem, AccelerationSystem>(context); }

    static Position PositionOf(const GameEntity& entity) {
        return Position::FromComponent(entity.Get<PositionComponent>());
    }
};

TEST_F(Movement, TakesUnitsAlongTheirLaneAtTheirSpeed) {
    GameEntity& zombie = SpawnAt(kWalker, {50000, 0, 5000});
    Tick();
    EXPECT_EQ(PositionOf(zombie).X, 50000) << "it has no MovingComponent yet";

    zombie.Set<MovingComponent>();
    // The unit is not put back between rounds, so each X builds on the one before. The base speed
    // of 100 centigrids per second is 333 world units per tick to the left; 150 percent of it is
    // 499 and 33 percent is 109, both with the fraction dropped.
    for (auto [speedPercent, x] :
         {std::pair{100, 50000 - 333}, {150, 49667 - 499}, {33, 49168 - 109}, {0, 49059}}) {
        EventRecorder<SimObjectMovedEventArgs> moved(context.Output);
        StatExtensions::SetCurrentStatValue(zombie, MOVEMENT_SPEED_RAW_STAT, speedPercent);
        const Position before = PositionOf(zombie);
        Tick();
        EXPECT_EQ(PositionOf(zombie), (Position{x, 0, 5000})) << speedPercent;
        EXPECT_EQ(Position::FromComponent(zombie.Get<PreviousPositionComponent>()), before);
        ASSERT_EQ(moved.Events.size(), 1) << "even if it stays where it is";
        EXPECT_EQ(moved.Events[0].Position, PositionOf(zombie));
    }
}

TEST_F(Movement, AcceleratesFromTheNextTickOn) {
    // A bare object without a definition, so the test has to add all that MovementSystem reads,
    // including the speed stat that scales the velocity.
    GameEntity& shot = context.SimObjects.CreateSimObject();
    shot.Add<PositionComponent>().SetY(1000);
    shot.Add<VelocityComponent>().SetVy(100);
    shot.Add<AccelerationComponent>().SetAy(-10);
    StatLifecycleUtility::AddStat(context, shot, MOVEMENT_SPEED_RAW_STAT, 100);
    shot.Set<MovingComponent>();
    // The first step still uses the full velocity of 100. The next ones use 90 and 80, which gives
    // 1100, 1190 and 1270.
    for (int32_t y : {1100, 1190, 1270}) {
        Tick();
        EXPECT_EQ(PositionOf(shot), (Position{0, y, 0}));
    }
}

TEST_F(Movement, StopsWhereTheDefinitionSays) {
    // A walker has no stop position, so it goes on even at X 0.
    EXPECT_TRUE(MovementBehaviorDecider::ShouldMove(SpawnAt(kWalker, {})));
    EXPECT_FALSE(MovementBehaviorDecider::ShouldMove(SpawnAt(kStander, {50000, 0, 0})));
    // The stop at 300 centigrids is 30000 world units, and these two cases lie on either side of
    // the limit.
    EXPECT_TRUE(MovementBehaviorDecider::ShouldMove(SpawnAt(kStopper, {30001, 0, 0})));
    EXPECT_FALSE(MovementBehaviorDecider::ShouldMove(SpawnAt(kStopper, {30000, 0, 0})));
}

TEST_F(Movement, CoversEverythingBetweenTheOldAndTheNewPosition) {
    GameEntity& zombie = SpawnAt(kWalker, {50000, 0, 5000});
    // A hitbox that reaches below the foot, to show that the box ignores this part.
    zombie.Get<HitboxComponent>().SetYMin(-700);
    zombie.Set<MovingComponent>();
    Tick();
    const Box box = MovementUtil::CreateUnitMovementBox(zombie);
    // The hitbox is 20 centigrids wide, so it adds 1000 world units on either side of the path.
    // Its height of 90 centigrids gives the 9000 below.
    EXPECT_EQ(box.XMin, 49667 - 1000);
    EXPECT_EQ(box.XMax, 50000 + 1000);
    EXPECT_EQ(box.YMin, 0);
    EXPECT_EQ(box.YMax, 9000);

    // From now on the path begins at the spawn position, although a previous position is still
    // there.
    zombie.Add<SpawnPositionComponent>().SetX(70000);
    const Line line = MovementUtil::CreateMovementLine(zombie);
    EXPECT_EQ(line.XMin, 49667);
    EXPECT_EQ(line.XMax, 70000);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
