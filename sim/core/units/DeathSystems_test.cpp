/*
 * Tests how marked units leave the board. The fixture spawns plants through UnitSpawner and
 * records the died and removed events, so a test can compare the events with the state of the
 * board after the systems have run. Death is resolved before removal, and units that cross the
 * side limits are covered by a separate system.
 */
#include "sim/core/units/DeathSystems.h"

#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/AllComponents.h"
#include "sim/core/units/Unit_testing.h"
#include "sim/core/values/GlobalGameParameters.h"

namespace TallowSimCoreLib::Game {
namespace {

class Deaths : public UnitTest {
  protected:
    Deaths() { Define({"Faction: PLANTS UnitProperties { Plant {} }"}); }

    GameEntity& SpawnPlant(GridCell cell) {
        UnitSpawner::SpawnUnit(context, {.Id = 0, .Position = BoardUtil::GetPosition(cell)});
        // Finds the new unit by the last creation index that was handed out, so the plant must be
        // the last object that the spawn creates.
        return *context.SimObjects.FindSimObject(context.NextCreationIndex() - 1);
    }
    void Run(std::unique_ptr<SimSystem> system) { system->Update(); }

    EventRecorder<SimObjectDiedEventArgs> _died{context.Output};
    EventRecorder<UnitRemovedEventArgs> _removed{context.Output};
};

TEST_F(Deaths, RemoveMarkedUnitsFromTheBoard) {
    GameEntity *dead = &SpawnPlant({0, 0}), *removed = &SpawnPlant({0, 1}), *both = &SpawnPlant({0, 2}),
               *thrown = &SpawnPlant({0, 3});
    // The ids are copied first, because the systems destroy these units.
    const InstanceId deadId = IdOf(*dead), removedId = IdOf(*removed), bothId = IdOf(*both);
    for (GameEntity* unit : {dead, both, thrown})
        unit->Set<DeadComponent>();
    for (GameEntity* unit : {removed, both})
        unit->Set<RemovedComponent>();
    thrown->Add<BounceMovementComponent>();

    Run(std::make_unique<ResolveDeathSystem>(context));
    Run(std::make_unique<ResolveRemovalSystem>(context));

    ASSERT_EQ(_died.Events.size(), 2u);
    EXPECT_EQ(_died.Events[0].InstanceId, deadId);
    EXPECT_FALSE(_died.Events[0].RemoveDeadUnit);
    // A unit with both marks gives one died event with the flag set, and no removed event.
    EXPECT_EQ(_died.Events[1].InstanceId, bothId);
    EXPECT_TRUE(_died.Events[1].RemoveDeadUnit);
    ASSERT_EQ(_removed.Events.size(), 1u);
    EXPECT_EQ(_removed.Events[0].InstanceId, removedId);

    EXPECT_EQ(context.SimObjects.FindSimObject(deadId), nullptr);
    EXPECT_FALSE(context.GridCells.IsOccupiedCell({0, 0}));
    EXPECT_TRUE(thrown->IsAlive()) << "until it has landed";
    // Of the four units in lane 0, only the thrown one is left.
    EXPECT_EQ(context.Partitions.GetUnits(0).Count(), 1);
}

TEST_F(Deaths, RemoveUnitsThatMoveBeyondTheBorders) {
    context.Parameters.LeftSideOutOfBoundsX = -100;
    context.Parameters.RightSideOutOfBoundsX = 900;
    // The limits themselves are still inside: 900 and -100 stay, 901 and -101 go. Without a
    // velocity even 901 stays.
    for (auto [x, isMoving, isRemoved] : {std::tuple{900, true, false},
                                          {901, true, true},
                                          {901, false, false},
                                          {-100, true, false},
                                          {-101, true, true}}) {
        GameEntity& unit = Spawn({.Id = 0, .Position = {x, 0, 0}, .UseExactPosition = true});
        if (isMoving) unit.Add<VelocityComponent>();
        Run(std::make_unique<RemoveOutOfBoundsUnitSystem>(context));
        EXPECT_EQ(!unit.IsAlive(), isRemoved) << x;
    }
    EXPECT_EQ(_removed.Events.size(), 2u);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
