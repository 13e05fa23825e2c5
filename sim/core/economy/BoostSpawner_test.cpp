/*
 * Follows an instant-use plant boost from the cheat that puts it on the board to the plant it
 * becomes. Inputs are answered with a text that names the raised events or the error, while two
 * recorders keep the events themselves. The boost's id comes from its spawn event, and the later
 * activations build on it.
 */
#include "sim/core/economy/BoostSpawner.h"

#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/saves/StateHash.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/messages/ActivateOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardInstantUsePlantBoostMessage.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Boosts : public UnitTest {
  protected:
    std::string Activate(InstanceId boost, GridCell cell) {
        return _input.Send<ActivateOnBoardInstantUsePlantBoostMessage>(boost, cell);
    }

    InputSender _input{context};
};

TEST_F(Boosts, CanPutAPlantOnAnyCell) {
    Define({"Faction: PLANTS  UnitProperties { Plant {} }"});
    EventRecorder<OnBoardInstantUsePlantBoostSpawnedEventArgs> boosts(context.Output);
    EventRecorder<UnitSpawnedEventArgs> units(context.Output);
    EXPECT_EQ(_input.Send<CheatSpawnOnBoardInstantUsePlantBoostMessage>(0),
              "OnBoardInstantUsePlantBoostSpawned CheatSpawnOnBoardInstantUsePlantBoost");
    ASSERT_EQ(boosts.Events.size(), 1u);
    EXPECT_EQ(boosts.Events[0].Position, (Position{45000, 0, 25000}));

    const InstanceId boost = boosts.Events[0].InstanceId;
    const uint64_t before = HashState(context);
    // Neither a wrong id nor a cell outside the board may change the battle, so the hash stays the
    // same.
    EXPECT_EQ(Activate(boost + 1, {2, 3}), "InvalidInstanceIdForOnBoardBoostActivation");
    EXPECT_EQ(Activate(boost, {2, 9}), "GridCellNotOnBoard");
    EXPECT_EQ(HashState(context), before);

    // A unit already stands in the target cell, yet the activation works, and the new plant does
    // not count as the cell's occupier.
    UnitSpawner::SpawnUnit(context, {.Id = 0, .Position = BoardUtil::GetPosition({2, 3})});
    EXPECT_EQ(Activate(boost, {2, 3}), "SimObjectDied ActivateOnBoardInstantUsePlantBoost UnitSpawned");
    EXPECT_FALSE(units.Events.back().UnitState.IsGridCellOccupier);
    // The first use destroyed the boost, so its id is no longer valid.
    EXPECT_EQ(Activate(boost, {2, 3}), "InvalidInstanceIdForOnBoardBoostActivation");
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
