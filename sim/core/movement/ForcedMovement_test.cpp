#include <gmock/gmock.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/units/UnitSpawner.h"
#include "simcore/components/GridCellTagsComponent.proto.h"
#include "simcore/components/Movement.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/MovePlantMessage.proto.h"
#include "simcore/messages/SwapPlantsMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;

class ForcedMovementTest : public BattleTest {
  protected:
    static std::string Knockback(int centigrids, int speed, const std::string& more = "") {
        return "Knockback { DistanceInCentigrids { Base: " + std::to_string(centigrids) +
               " } SpeedInCentigridsPerSec { Base: " + std::to_string(speed) + " } " + more + " }";
    }
    static std::string Bounce(int centigrids, int timeInMs = 1000) {
        return "Bounce { MaxHeightInCentigrids: 100  DisplacementInCentigrids { Base: " +
               std::to_string(centigrids) + " } TimeInMs { Base: " + std::to_string(timeInMs) + " } }";
    }
    static std::string Shift(const std::string& direction, int timeInMs = 1000) {
        return "ShiftPosition { DisplacementInCentigrids { Base: 100 } MovementType: SHIFT_POSITION_TYPE_" +
               direction + " TimeInMs { Base: " + std::to_string(timeInMs) + " } }";
    }
    static std::string Pull(int timeInMs) {
        return "PullTowardSelf { SpeedInCentigridsPerSec { Base: 300 } MoveTimeInMs { Base: " +
               std::to_string(timeInMs) + " } }";
    }

    // Returns the ticks until the forced movement of the unit is over, or the unit is destroyed.
    int32_t TicksToArrive(const GameEntity& unit) {
        int32_t ticks = 0;
        for (; ticks < 999 &&
               (unit.Has<KinematicMovementComponent>() || unit.Has<ForcedToLaneMovementComponent>());
             ++ticks)
            Run();
        return ticks;
    }

    std::vector<GridCell> TakenCells() {
        std::vector<GridCell> taken;
        for (GridCell cell : UnitGridCellArea{.Right = BoardUtil::NumCols - 1, .Top = BoardUtil::NumRows - 1})
            if (context.GridCells.IsOccupiedCell(cell) && cell != kCell) taken.push_back(cell);
        return taken;
    }

    // Adds a pushee half a tile in front of the pusher. The pushee occupies no cell.
    GameEntity& AddPushee(GameEntity& pusher, bool staysAttached = true) {
        GameEntity& pushee = UnitSpawner::SpawnUnitWithoutCellOccupancy(
            context,
            {.Id = DefineUnit("Faction: ZOMBIES  UnitProperties { Obstacle { OccupiesCell: true } }"),
             .Position = PositionOf(pusher) + Position{.X = -5000},
             .UseExactPosition = true});
        pushee.Add<PusheeComponent>().SetPusherId(pusher.Id());
        auto& tie = pusher.Add<PusherComponent>();
        tie.SetPusheeId(pushee.Id());
        tie.SetXDistance(5000);
        tie.SetStayAttachedWhenBounced(staysAttached);
        return pushee;
    }

    static constexpr GridCell kCell = {0, 0};
    GameEntity& source = AddPlant(kCell);
};

TEST_F(ForcedMovementTest, MovesAZombieToItsDestinationInTheRightTime) {
    struct Case {
        std::string Effect;
        int32_t X, Z, Ticks;
        std::string Zombie = "";
    };
    const std::string heavy =
        "Attributes { InitialStatModifiers { Data { Stat: KNOCKBACK_RESISTANCE_STAT  Value { Base: 25 } } } "
        "}";
    const std::string rooted =
        "Attributes { InitialStatModifiers { Data { Stat: MOVE_LANES_RESISTANCE_STAT } } }";
    const Case cases[] = {
        // All zombies start at X 55000 and Z 45000.
        {Knockback(100, 300), 65000, 45000, 10},
        {Knockback(100, 300), 62500, 45000, 8, heavy},
        {Knockback(100, 300, "IgnoreResistance: true"), 65000, 45000, 10, heavy},
        {Knockback(500, 300), 94000, 45000, 39},
        {Knockback(500, 300, "CanPushOffBoard: true"), 105000, 45000, 50},
        {Knockback(100, 0), 65000, 45000, 1},
        {Bounce(150), 70000, 45000, 31},
        {Bounce(-900), 1000, 45000, 31},
        {Bounce(-100, 0), 45000, 45000, 1},
        {"Bounce { DisplacementInCentigrids { Base: 100 } DisplacementIsRelativeToOrientation: true }", 45000,
         45000, 1},
        {Shift("LEFT"), 45000, 45000, 30},
        {Shift("RIGHT", 0), 65000, 45000, 1},
        {Shift("DOWN"), 55000, 35000, 31},
        {Shift("DOWN", 0), 55000, 35000, 1},
        {Pull(9000), 5000, 45000, 50},
        {Pull(1000), 25000, 45000, 30},
        {Pull(1000), 32500, 45000, 30, heavy},
        {"PushAwayFromLane {}", 55000, 35000, 10},
        {"PushAwayFromLane {}", 55000, 45000, 0, rooted},
        {"PushAwayFromLane { MovementType: PUSH_AWAY_FROM_LANE_TYPE_BELOW }", 55000, 35000, 10},
        {"PushAwayFromLane { MovementType: PUSH_AWAY_FROM_LANE_TYPE_ABOVE }", 55000, 35000, 10},
        {"PushAwayFromLane { MovementType: PUSH_AWAY_FROM_LANE_TYPE_ABOVE  FailIfCantMoveToLane: true }",
         55000, 45000, 0},
        {"PullTowardLane {}", 55000, 35000, 10},
        {"PullTowardLane { PullToLaneInOneGo: true  OverridePullLaneSpeedZ: 2000 }", 55000, 5000, 20},
        {"TeleportToUnit { UnitId: 99 }", 55000, 45000, 0},
    };
    for (const Case& each : cases) {
        GameEntity& zombie = AddZombie({4, 5}, each.Zombie);
        Apply(source, zombie, {each.Effect});
        EXPECT_EQ(TicksToArrive(zombie), each.Ticks) << each.Effect;
        EXPECT_EQ(PositionOf(zombie), (Position{each.X, 0, each.Z})) << each.Effect;
        EXPECT_TRUE(context.Partitions.GetUnits(each.Z / 10000).Contains(zombie)) << each.Effect;
    }
    EXPECT_EQ(context.Rng.CallCount(), 0u);
}

TEST_F(ForcedMovementTest, APlantOccupiesTheCellsWhereItLandsAndNoOthers) {
    struct Case {
        std::vector<std::string> Effects;
        std::vector<GridCell> Cells;
    };
    const std::string teleport = "TeleportToUnit { UnitId: 1  OffsetXInCg { Base: 200 } }";
    const std::string shove = Knockback(100, 300, "IgnoreResistance: true");
    const Case cases[] = {
        // All plants start at row 2, column 4.
        {{Bounce(50)}, {{2, 5}}},
        {{Bounce(150)}, {{2, 6}}},
        {{Bounce(-150)}, {{2, 3}}},
        {{Bounce(0)}, {{2, 3}}},
        {{Bounce(500)}, {}},
        {{"Bounce { DisplacementInCentigrids { Base: 500 } TimeInMs { Base: 100 } }"}, {}},
        {{Bounce(-500)}, {}},
        {{Shift("UP")}, {{3, 4}}},
        {{shove}, {{2, 5}}},
        {{Pull(1000)}, {{2, 1}}},
        {{"PullTowardLane {}"}, {{1, 4}}},
        {{teleport}, {{0, 2}}},
        {{Bounce(300), shove}, {{2, 5}}},
        {{Bounce(300), teleport}, {{0, 2}}},
        {{Bounce(300), "RemoveUnit {}"}, {}},
        {{"ChangeHitbox { Hitbox { WidthInCentigrids: 180 } }", Bounce(300), "ChangeHitbox {}"}, {{2, 7}}},
        {{Shift("UP"), shove}, {{3, 5}}},
        {{Shift("UP"), teleport}, {{0, 2}}},
    };
    for (const Case& each : cases) {
        GameEntity& plant = AddPlant({2, 4});
        Apply(source, plant, each.Effects);
        TicksToArrive(plant);
        EXPECT_EQ(TakenCells(), each.Cells) << each.Effects.back();
        EXPECT_EQ(plant.IsAlive(), !each.Cells.empty()) << each.Effects.back();
        if (plant.IsAlive()) UnitDestroyer::DestroyUnit(context, plant);
        ASSERT_THAT(TakenCells(), ElementsAre()) << each.Effects.back();
    }
}

TEST_F(ForcedMovementTest, AThrownPlantReservesTheFirstFreeCellAtOnce) {
    GameEntity& plant = AddPlant({2, 4});
    AddPlant({2, 5});
    Apply(source, plant, {Bounce(100)});
    Run(15);
    EXPECT_EQ(PositionOf(plant).Y, 12360);
    EXPECT_THAT(TakenCells(), ElementsAre(GridCell{2, 5}, GridCell{2, 6}));
}

TEST_F(ForcedMovementTest, ThePlayerCannotMoveAPlantBeforeItHasLanded) {
    const GameEntity& plant = AddPlant({2, 4});
    Apply(source, plant, {Bounce(100)});
    InputSender player(context);
    EXPECT_EQ(player.Send<MovePlantMessage>(plant.Id(), GridCell{3, 3}), "InvalidInstanceIdForMoving");
    EXPECT_EQ(player.Send<SwapPlantsMessage>(source.Id(), plant.Id()), "InvalidInstanceIdsForSwapping");
    TicksToArrive(plant);
    player.Send<MovePlantMessage>(plant.Id(), GridCell{3, 3});
    EXPECT_THAT(TakenCells(), ElementsAre(GridCell{3, 3}));
}

TEST_F(ForcedMovementTest, APlantThatOccupiesNoCellTakesItsCellTagsAlong) {
    const GameEntity& pad = AddPlant({2, 4},
                                     "UnitProperties { Plant { DoesNotOccupyEntireCell: true } }"
                                     "Attributes { ChangeCellTags { AddTags: 7 } }");
    for (const std::string& move :
         {Knockback(100, 300), Bounce(100), Shift("UP"), Pull(1000),
          std::string("MoveToRandomLane { SpeedInCentigridsPerSec { Base: 300 } }")}) {
        Apply(source, pad, {move});
        Run(40);
        std::vector<GridCell> tagged;
        for (const GameEntity& cell : context.GetGroup(AllOf<GridCellTagsComponent>()))
            tagged.insert(tagged.end(), cell.Get<GridCellTagsComponent>().Tags().size(),
                          BoardUtil::GetCellAt(PositionOf(cell)));
        EXPECT_THAT(tagged, ElementsAre(BoardUtil::GetCellAt(PositionOf(pad)))) << move;
    }
}

TEST_F(ForcedMovementTest, APlantIsDestroyedOffTheBoardAndOnCellsThatDoNotAllowIt) {
    const auto& removed = Record<UnitRemovedEventArgs>();
    Apply(source, AddPlant({4, 4}), {Shift("UP")});
    Apply(source, AddPlant({2, 4}, "Attributes { OccupancyTags { AllowListedTags: 3 } }"), {Bounce(100)});
    Run(31);
    EXPECT_EQ(removed.size(), 2u);
    EXPECT_THAT(TakenCells(), ElementsAre());
}

// A knockback ends all other movements of the unit along its lane, but must not leave the unit in the air.
// The knockback does not end a change of lanes, because the unit would then stop between two lanes.
TEST_F(ForcedMovementTest, AKnockbackLeavesItsUnitOnTheFloorOfALane) {
    const std::string shove = Knockback(100, 300, "IgnoreResistance: true");
    const std::vector<std::string> movements[] = {{Bounce(200)},
                                                  {Bounce(200), "PullTowardLane {}"},
                                                  {"PullTowardLane {}", Pull(1000)},
                                                  {Shift("DOWN"), Pull(1000)}};
    for (const std::vector<std::string>& moves : movements) {
        GameEntity& plant = AddPlant({2, 4});
        Apply(source, plant, moves);
        Run(5);
        Apply(source, plant, {shove});
        TicksToArrive(plant);
        const Position position = PositionOf(plant);
        EXPECT_EQ(position.Y, 0) << moves.back();
        EXPECT_EQ(position.Z, moves.size() == 1 ? 25000 : 15000) << moves.back();
        EXPECT_TRUE(context.Partitions.GetUnits(position.Z / 10000).Contains(plant)) << moves.back();
        UnitDestroyer::DestroyUnit(context, plant);
    }
}

TEST_F(ForcedMovementTest, APayloadStopsIfItsKnockbackDestroysTheUnitThatItOrbits) {
    GameEntity& plant = AddPlant({2, 8});
    Apply(source, plant, {Shift("RIGHT")});
    Run(20);
    const auto& knocked = Record<KnockbackStartedEventArgs>();
    const auto& healed = Record<UnitHealedEventArgs>();
    Give(plant,
         {.Trigger = kOnce,
          .Targeting = "Targeting: TARGET_TYPE_ALLIES",
          .ActionType = "OrbitingProjectile { RevolutionTimeInMs { Base: 1000 } }",
          .Actions = Do({Knockback(100, 300, "IgnoreResistance: true"), "Heal {}"})},
         "CanActivateOnInactiveUnit: true  BehaviorType: SECONDARY_ABILITY_TYPE");
    Run(2);
    EXPECT_FALSE(plant.IsAlive());
    EXPECT_TRUE(knocked.empty());
    EXPECT_TRUE(healed.empty());
}

TEST_F(ForcedMovementTest, AMoveToARandomLaneChoosesAnyOtherLaneAndIgnoresResistance) {
    std::vector<int> arrivals(BoardUtil::NumRows);
    const UnitId rooted =
        DefineZombie("Attributes { InitialStatModifiers { Data { Stat: MOVE_LANES_RESISTANCE_STAT } } }");
    const auto& started = Record<MoveToAdjacentLaneStartedEventArgs>();
    for (int i = 0; i < 30; ++i) {
        GameEntity& zombie = Spawn(rooted, {2, 5});
        Apply(source, zombie, {"MoveToRandomLane { SpeedInCentigridsPerSec { Base: 150 } }"});
        ++arrivals[zombie.Get<MoveToAdjacentLaneMovementComponent>().TargetZ() / 10000];
        EXPECT_EQ(std::abs(started.back().Velocity.Z), 500);
    }
    EXPECT_THAT(arrivals, ElementsAre(testing::Gt(0), testing::Gt(0), 0, testing::Gt(0), testing::Gt(0)));
}

TEST_F(ForcedMovementTest, AUnitKilledDuringALaneChangeWithoutSpeedIsDestroyedOneTickLater) {
    GameEntity& zombie = AddZombie({4, 5});
    Apply(source, zombie, {"MoveToRandomLane {}", "Destroy {}"});
    Run();
    EXPECT_FALSE(zombie.IsAlive());
}

TEST_F(ForcedMovementTest, AUnitMovesToTheLaneOfItsTargetButNotTwiceInAShortTime) {
    GameEntity& zombie = AddZombie({1, 5});
    Apply(zombie, source, {"MoveSelfToTargetLane { OverridePullLaneSpeedZ: 150 }"});
    EXPECT_EQ(TicksToArrive(zombie), 20);
    const GameEntity& cell = *context.GridCells.FindGridCellEntity({2, 0});
    Apply(zombie, cell, {"MoveSelfToTargetLane {}"});
    EXPECT_EQ(TicksToArrive(zombie), 0);
    Run(10);
    Apply(zombie, cell, {"MoveSelfToTargetLane {}"});
    EXPECT_EQ(TicksToArrive(zombie), 20);
}

TEST_F(ForcedMovementTest, APusherAndItsPusheeStayTogetherAndOccupyNoCells) {
    const std::string effects[] = {Knockback(100, 300), Bounce(100), Pull(300), "PushAwayFromLane {}",
                                   "TeleportToUnit { UnitId: 1  OffsetXInCg { Base: 500 } }"};
    for (const std::string& effect : effects) {
        for (bool hitsPushee : {false, true}) {
            GameEntity& pusher = AddZombie({2, 5});
            GameEntity& pushee = AddPushee(pusher);
            Apply(source, hitsPushee ? pushee : pusher, {effect});
            TicksToArrive(pusher);
            EXPECT_EQ(TicksToArrive(pushee), 0) << effect;
            EXPECT_NE(PositionOf(pusher), BoardUtil::GetPosition({2, 5})) << effect;
            EXPECT_EQ(PositionOf(pushee) + Position{.X = 5000}, PositionOf(pusher)) << effect;
            ASSERT_THAT(TakenCells(), ElementsAre()) << effect;
        }
    }
}

TEST_F(ForcedMovementTest, APusheeThatIsBeingMovedTakesOverTheNewMovementOfItsPusher) {
    for (auto [first, second] : {std::pair{Shift("LEFT"), Bounce(100)}, {Shift("LEFT"), Pull(300)}}) {
        GameEntity& pusher = AddZombie({2, 5});
        GameEntity& pushee = AddPushee(pusher);
        Apply(source, pushee, {first});
        Apply(source, pusher, {second});
        TicksToArrive(pusher);
        Run(40);
        EXPECT_EQ(PositionOf(pushee) + Position{.X = 5000}, PositionOf(pusher)) << second;
        ASSERT_THAT(TakenCells(), ElementsAre()) << second;
    }
}

TEST_F(ForcedMovementTest, AShiftedPusheeRejoinsItsWalkingPusherAfterTheShift) {
    for (const char* direction : {"LEFT", "RIGHT"}) {
        GameEntity& pusher = AddZombie({2, 5}, kWalks);
        GameEntity& pushee = AddPushee(pusher);
        Apply(source, pushee, {Shift(direction)});
        EXPECT_EQ(TicksToArrive(pushee), 30) << direction;
        Run();
        EXPECT_EQ(PositionOf(pushee) + Position{.X = 5000}, PositionOf(pusher)) << direction;
    }
}

TEST_F(ForcedMovementTest, APusheeThatDoesNotStayAttachedIsDetachedByABounceOrADeath) {
    const auto& detached = Record<UnitsDetachedEventArgs>();
    for (const std::string& effect : {Bounce(100), std::string("Destroy {}")}) {
        GameEntity& pusher = AddZombie({2, 5});
        GameEntity& pushee = AddPushee(pusher, false);
        Give(pushee, {.Trigger = "Trigger: ON_DETACHED", .IntervalInMs = 0});
        Apply(source, pusher, {effect});
        Run(31);
        EXPECT_EQ(PositionOf(pushee).X, 50000);
        EXPECT_FALSE(pushee.Has<PusheeComponent>());
    }
    EXPECT_EQ(detached.size(), 2u);
    EXPECT_EQ(HealthOf(source), 80);
}

TEST_F(ForcedMovementTest, AWalkerChangesDirectionAndSpeedTogetherWithItsPushee) {
    GameEntity& pusher = AddZombie({2, 5}, kWalks);
    GameEntity& pushee = AddPushee(pusher);
    // This effect does nothing, because the plant that applies it faces right already.
    Apply(source, pusher, {"ChangeMovementDirection { Direction: DIRECTION_TYPE_RIGHT }"});
    Run(10);
    EXPECT_EQ(PositionOf(pushee).X, 49000);

    Apply(pusher, pusher, {"ChangeMovementDirection { FlipDirection: true }"});
    Run(1);
    EXPECT_EQ(PositionOf(pushee).X, 59100);
    for (GameEntity* unit : {&pusher, &source})
        Apply(source, *unit, {"ChangeMovementSpeed { SpeedXInCentigridsPerSec { Base: 150 } }"});
    Run(1);
    EXPECT_EQ(PositionOf(pusher).X, 54100 + 499);
}

TEST_F(ForcedMovementTest, PreventReachingGoalForTenTicksKeepsAZombieFromTheHouseForNineMoreTicks) {
    GameEntity& zombie = AddZombie({2, 0}, "MovementType { Linear { ScalableSpeedInCGpS { Base: 3000 } } }");
    const auto& reached = Record<GoalReachedEventArgs>();
    Apply(source, zombie,
          {"PreventReachingGoal { DurationInMs { Base: 333 } }",
           "PreventReachingGoal { DurationInMs { Base: 33 } }"});
    Run(9);
    EXPECT_EQ(PositionOf(zombie).X, -3999);
    EXPECT_TRUE(reached.empty());
    Run();
    EXPECT_EQ(reached.size(), 1u);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
