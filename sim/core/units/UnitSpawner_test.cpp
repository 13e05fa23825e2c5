/*
 * Tests spawning through the recorded UnitSpawned events and the components of the created units.
 * The fixture defines one unit of each kind, and the tests spawn them through the Spawn helper,
 * through SpawnUnit, as a cheat input or from the start state. The helper leaves undelayed units
 * out of the grid, so the tests of cell occupancy call UnitSpawner directly.
 */
#include "sim/core/units/UnitSpawner.h"

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/AllComponents.h"
#include "sim/core/units/PreSpawnSystem.h"
#include "sim/core/units/Summoning.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/messages/CheatSpawnUnitMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

// These ids are indexes into the list passed to Define, so the two must keep the same order.
constexpr int32_t kPlant = 0, kZombie = 1, kObstacle = 2, kNothing = 3;

// The plant has tables with two levels, the zombie is a boss with a spawn offset, the obstacle
// occupies its cell and faces left, and the last definition is empty.
class Spawning : public UnitTest {
  protected:
    Spawning() {
        Define(
            {R"(Faction: PLANTS  UnitProperties { Plant {} }  Material: MATERIAL_METAL  DamageTypeId: 4  Tags: [7, 8]
                   CustomData { key: "Health" value { Values: [50, 60] } }
                   CustomData { key: "Damage" value { Values: [5, 6] } })",
             "Faction: ZOMBIES  UnitProperties { Zombie { SpawnOffsetX: 30  IsBoss: true } }",
             "UnitProperties { Obstacle { OccupiesCell: true  Orientation: DIRECTION_TYPE_LEFT } }", ""});
    }

    int32_t Value(const GameEntity& unit, StatType stat) { return StatCalculator::Calculate(unit, stat); }
    DirectionType Orientation(const GameEntity& unit) { return unit.Get<OrientationComponent>().Value(); }

    // Listens from construction on, so it also holds the events of units that a test spawns only
    // as preparation. Several tests therefore look at back().
    EventRecorder<UnitSpawnedEventArgs> _spawned{context.Output};
};

TEST_F(Spawning, CreatesUnitsFromTheirDefinitions) {
    // The tracker has to exist before the boss spawns, since the test expects the spawn to write
    // the zombie's id into it.
    context.SetUnique<BossTrackerComponent>();
    // The three numbers differ so that a mix-up shows: level 2 picks the second table entry,
    // health 60 and damage 6, while the last number is the promotion level.
    GameEntity& plant = Spawn({.Id = kPlant, .Progression = {2, 3, 4}, .GeneratesNoScore = true});
    GameEntity& zombie = Spawn({.Id = kZombie, .Position = {100000, 0, 5000}, .UseExactPosition = true});
    GameEntity& obstacle = Spawn({.Id = kObstacle});

    EXPECT_TRUE((AllOf<PlantComponent, FighterComponent, CellOccupierComponent, GeneratesNoScoreComponent>()
                     .NoneOf<ZombieComponent, BossComponent, PromotedComponent>()
                     .Matches(plant.Components())));
    EXPECT_EQ(plant.Get<LevelsComponent>().PromotionLevel(), 4);
    EXPECT_EQ(Value(plant, HEALTH_STAT), 60);
    EXPECT_EQ(Value(plant, MAX_HEALTH_STAT), 60);
    EXPECT_EQ(Value(plant, DAMAGE_STAT), 6);
    EXPECT_EQ(plant.Get<MaterialComponent>().Material(), MATERIAL_METAL);
    EXPECT_EQ(plant.Get<DamageTypeComponent>().Id(), 4);
    EXPECT_EQ(plant.Get<UnitTagsComponent>().Tags().size(), 2);
    EXPECT_EQ(Orientation(plant), DIRECTION_TYPE_RIGHT);

    EXPECT_TRUE((AllOf<ZombieComponent, FighterComponent, BossComponent>().Matches(zombie.Components())));
    // The offset applies even to an exact position: 100000 plus 30 centigrids of 100 units each is
    // 103000.
    EXPECT_EQ(zombie.Get<PositionComponent>().X(), 103000);
    EXPECT_EQ(Value(zombie, HEALTH_STAT), 0) << "there is no table";
    EXPECT_EQ(Orientation(zombie), DIRECTION_TYPE_LEFT);
    EXPECT_EQ(context.Unique<BossTrackerComponent>().BossInstanceId(), IdOf(zombie));

    EXPECT_TRUE((AllOf<ObstacleComponent, CellOccupierComponent>()
                     .NoneOf<PlantComponent, ZombieComponent, FighterComponent>()
                     .Matches(obstacle.Components())));
    EXPECT_EQ(Orientation(obstacle), DIRECTION_TYPE_LEFT);

    // An id without a definition throws instead of yielding an empty unit.
    EXPECT_THROW(Spawn({.Id = 99}), MissingUnitDefinitionException);
}

TEST_F(Spawning, CopiesFromAnotherUnitOnlyWhatTheArgsSay) {
    GameEntity& target = Spawn({.Id = kObstacle});
    // With a target but no copy flags, the plant keeps its own direction, right, although the
    // obstacle faces left.
    EXPECT_EQ(Orientation(Spawn({.Id = kPlant, .TargetToCopy = &target})), DIRECTION_TYPE_RIGHT);
    EXPECT_EQ(_spawned.Events.back().UnitState.CopyPrefabOrAltChoice, InstanceId::InvalidId);
    const GameEntity& copy = Spawn(
        {.Id = kPlant, .TargetToCopy = &target, .CopyPrefabOrAltChoice = true, .CopyOrientation = true});
    EXPECT_EQ(Orientation(copy), DIRECTION_TYPE_LEFT);
    EXPECT_EQ(_spawned.Events.back().UnitState.CopyPrefabOrAltChoice, IdOf(target));

    // The health of the clone comes from the given state, 3 of 70, and not from the table, which
    // would give 50 at the first level.
    const GameEntity& clone = Spawn({.Id = kPlant,
                                     .CloneState = UnitState{.Health = {3, 70},
                                                             .Material = MATERIAL_PLASTIC,
                                                             .ArmorStopsDamage = true,
                                                             .ArmorStacks = {{1, 2}}}});
    EXPECT_EQ(Value(clone, HEALTH_STAT), 3);
    EXPECT_EQ(Value(clone, MAX_HEALTH_STAT), 70);
    EXPECT_EQ(Value(clone, DAMAGE_STAT), 5) << "the damage is not copied";
    EXPECT_EQ(clone.Get<MaterialComponent>().Material(), MATERIAL_PLASTIC);
    EXPECT_EQ(clone.Get<ArmorComponent>().ShortDebugString(),
              "Stacks { CurrentArmor: 1 TotalArmor: 2 } StopsDamage: true");
}

TEST_F(Spawning, PutsPlantsAndObstaclesOnTheirCells) {
    for (int32_t id : {kPlant, kZombie, kObstacle, kNothing}) {
        // The id doubles as the column, so each unit gets a cell of its own and cannot be mistaken
        // for its neighbour.
        const GridCell cell = {1, id};
        UnitSpawner::SpawnUnit(context, {.Id = id, .Position = BoardUtil::GetPosition(cell)});
        EXPECT_EQ(context.GridCells.IsOccupiedCell(cell), id == kPlant || id == kObstacle) << id;
    }
    EXPECT_EQ(_spawned.Events.size(), 3u) << "a unit without properties is not spawned";

    // The same plant spawned through the helper leaves its cell free.
    Spawn({.Id = kPlant, .Position = BoardUtil::GetPosition({2, 0})});
    EXPECT_FALSE(context.GridCells.IsOccupiedCell({2, 0}));
}

TEST_F(Spawning, LetsDelayedUnitsWaitOnTheBoard) {
    EventRecorder<UnitSummonedEventArgs> summoned(context.Output);
    // A cell is 10000 units wide, so 5000 in X and Z is the middle of cell {0, 0}.
    GameEntity& plant =
        UnitSpawner::SpawnUnitWithoutCellOccupancy(context, {.Id = kPlant, .Position = {5000, 0, 5000}}, 2);
    // With a delay, the unit does occupy its cell, despite the name of the function.
    EXPECT_TRUE(context.GridCells.IsOccupiedCell({0, 0}));
    EXPECT_TRUE(_spawned.Events.at(0).UnitState.IsSummoningIn);
    EXPECT_EQ(plant.Get<AfterSpawnActionDelayComponent>().TicksRemaining(), 2);
    EXPECT_EQ(plant.Get<AfterSpawnTargetableDelayComponent>().TicksRemaining(), 2);

    // A further delay is added to the rest of the wait: 2 plus 1 makes 3 ticks.
    DelaySummoning(plant, 1);
    EXPECT_EQ(plant.Get<AfterSpawnActionDelayComponent>().TicksRemaining(), 3);
    SummoningSystem summoning(context);
    // Three updates use up the 3 ticks, and the event comes with the last one, not earlier.
    for (size_t expected : {0, 0, 1}) {
        summoning.Update(plant);
        EXPECT_EQ(summoned.Events.size(), expected);
    }
    EXPECT_EQ(summoned.Events[0].Position, (Position{5000, 0, 5000}));
}

TEST_F(Spawning, PutsUnitsOnTheFloorForCheats) {
    BoardElevationModel::InclinesByColumn inclines;
    // Column 2 climbs from 0 on its left edge to 4000 on its right, so its middle, X 25000, lies
    // at 2000.
    inclines[2] = SLOPE_DOWN_RIGHT_TO_LEFT;
    context.BoardElevation.SetElevationData(inclines, 4000);
    InputSender(context).Send<CheatSpawnUnitMessage>(0, 2, GridCell{1, 2});
    ASSERT_EQ(_spawned.Events.size(), 1u);
    EXPECT_EQ(_spawned.Events[0].UnitState.Position, (Position{25000, 2000, 15000}));
    // The cheat's level 2 fills all three parts of the progression.
    EXPECT_EQ(_spawned.Events[0].UnitState.Progression, (UnitProgression{2, 2, 2}));
}

TEST_F(Spawning, LiftsUnitsOntoTheGroundOfAHill) {
    BoardElevationModel::InclinesByColumn inclines;
    inclines[2] = SLOPE_DOWN_RIGHT_TO_LEFT;
    context.BoardElevation.SetElevationData(inclines, 4000);
    // A unit below the floor of 2000 is raised to it, while one at 2500 stays in the air.
    for (auto [y, expected] : {std::pair{0, 2000}, {2500, 2500}}) {
        Spawn({.Id = kPlant, .Position = {25000, y, 15000}});
        EXPECT_EQ(_spawned.Events.back().UnitState.Position, (Position{25000, expected, 15000}));
    }
}

TEST_F(Spawning, PutsTheUnitsOfTheStartStateOnTheBoard) {
    GameInitMessage init;
    // Both units share a cell, which the start state permits. Only the zombie has a delay.
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(
        R"(GameState { PreSpawnData { Units { UnitId: 0 Row: 1 Column: 2 }
                                      Units { UnitId: 1 Row: 1 Column: 2 HasAfterSpawnActionDelay: true
                                              AfterSpawnActionDelayMs: 1000 } } })",
        &init));
    PreSpawnSystem(context).Start(init);
    ASSERT_EQ(_spawned.Events.size(), 2u);
    EXPECT_EQ(_spawned.Events[0].UnitState.Position, BoardUtil::GetPosition({1, 2}));
    EXPECT_EQ(_spawned.Events[0].UnitState.Progression, UnitProgression::Default);
    const GameEntity& zombie = *context.SimObjects.FindSimObject(_spawned.Events[1].UnitState.InstanceId);
    // At 30 ticks per second, 1000 ms become 30 ticks.
    EXPECT_EQ(zombie.Get<AfterSpawnActionDelayComponent>().TicksRemaining(), 30);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
