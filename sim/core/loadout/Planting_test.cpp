#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/economy/ResourceStartSystems.h"
#include "sim/core/loadout/LoadoutDatabases.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/loadout/LoadoutSystems.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/SimSystem_testing.h"
#include "sim/core/saves/StateHash.h"
#include "sim/core/units/Unit_testing.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/messages/CheatEnableUnlimitedResourcesMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"
#include "simcore/messages/SetInstantUsePlantBoostUsesRemainingMessage.proto.h"
#include "simcore/messages/SpawnInstantUsePlantMessage.proto.h"
#include "simcore/messages/SpawnUnitMessage.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

constexpr int32_t kCheap = 0, kDear = 1, kSlow = 2, kUnique = 3, kZombie = 4;

// The player has a seed packet for each unit, and can use the plant kCheap twice as an instant-use plant.
class Planting : public UnitTest {
  protected:
    Planting() {
        auto plant = [](const std::string& properties) {
            return "Faction: PLANTS  UnitProperties { Plant { " + properties + " } } ";
        };
        Define({plant("SunCost: 50  CooldownInMs: 100"), plant("SunCost: 5000"),
                plant("CooldownInMs: 1000  InitialCooldownInMs: 100"),
                plant("CooldownInMs: 100") + "Attributes { UniqueOnBoard {} }",
                "Faction: ZOMBIES  UnitProperties { Zombie {} }"});
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(
            R"(GameState { Resources { StartingSun: 100 }
                           LoadoutData { PlantLoadout { UnitId: 0  Level: 3 }  PlantLoadout { UnitId: 1 }
                                         PlantLoadout { UnitId: 2 }  PlantLoadout { UnitId: 3 }
                                         PlantLoadout { UnitId: 4 } }
                           InstantUseLoadoutData { Plants { UnitId: 0  Uses: 2 }  Plants { UnitId: 1 } } })",
            &_init));
        context.PlayerLoadoutDatabase.SetLoadout(_init.GameState().LoadoutData());
        CreateResourceBanksSystem(context).Start(_init);
        LoadoutInitializationSystem(context).Start(_init);
        InstantUsePlantLoadoutInitializationSystem(context).Start(_init);
    }

    std::string Place(int32_t index, GridCell cell) {
        return _input.Send<PlaceLoadoutUnitMessage>(index, cell);
    }
    std::string UseInstantly(int32_t unitId, GridCell cell) {
        return _input.Send<SpawnInstantUsePlantMessage>(unitId, cell);
    }
    int32_t CooldownOf(int32_t index) {
        return LoadoutItems::GetLoadoutEntityByIndex(context, LoadoutItems::Packets, index)
            ->Get<LoadoutItemComponent>()
            .CooldownTicksRemaining();
    }

    GameInitMessage _init;
    InputSender _input{context};
};

TEST_F(Planting, CostsSunAndTime) {
    const EventRecorder<UnitSpawnedEventArgs> spawned(context.Output);
    EXPECT_EQ(
        Place(kCheap, {1, 2}),
        "PlaceLoadoutUnit SunValueChanged SunSpent UnitSpawned CellOccupancyChanged UnitCooldownUpdated "
        "LoadoutCooldownUpdated");
    EXPECT_EQ(GameResourcesModel::GetResourceValue(context, SUN), 50);
    EXPECT_EQ(spawned.Events.at(0).UnitState.Progression.Level, 3);

    for (int32_t ticksLeft : {3, 2, 1}) {
        EXPECT_EQ(CooldownOf(kCheap), ticksLeft);
        EXPECT_EQ(Place(kCheap, {1, 3}), "UnitOnCooldown");
        RunTick<LoadoutCooldownSystem>(context);
    }
    EXPECT_TRUE(_input.Send<SpawnUnitMessage>(kCheap, GridCell{1, 3}).starts_with("SpawnUnit "));
    EXPECT_EQ(CooldownOf(kCheap), 3);
}

TEST_F(Planting, ChangesNothingIfItIsRefused) {
    Spawn({.Id = kCheap});
    context.GridCells.AddUnitFromPosition(Spawn({.Id = kDear, .Position = {5000, 0, 5000}}));
    context.GridCells.SetCellsRestricted({.Left = 8, .Right = 8, .Top = 0, .Bottom = 0});
    const uint64_t before = HashState(context);
    EXPECT_EQ(Place(99, {0, -1}), "InvalidUnitForPlanting");
    EXPECT_EQ(Place(kZombie, {0, -1}), "GridCellNotOnBoard");
    EXPECT_EQ(Place(kZombie, {0, 0}), "GridCellOccupied") << "the cell is checked before the plant";
    EXPECT_EQ(Place(kCheap, {0, 8}), "GridCellRestricted");
    EXPECT_EQ(Place(kZombie, {1, 1}), "InvalidUnitForPlanting");
    EXPECT_EQ(Place(kSlow, {1, 1}), "UnitOnCooldown");
    EXPECT_EQ(Place(kDear, {1, 1}), "NotEnoughSun");
    EXPECT_EQ(UseInstantly(kSlow, {0, 0}), "NoInstantUsePlantAvailable");
    EXPECT_EQ(UseInstantly(kCheap, {0, 9}), "GridCellNotOnBoard");
    EXPECT_EQ(UseInstantly(kDear, {0, 0}), "NotEnoughInstantUsePlantChargesLeft");
    context.EndOfGameDataTracker.HasDisabledUnitBehaviors = true;
    EXPECT_EQ(UseInstantly(kCheap, {0, 0}), "NoInstantUsePlantAvailable") << "the battle is won";
    EXPECT_EQ(HashState(context), before);

    _input.Send<CheatEnableUnlimitedResourcesMessage>();
    EXPECT_TRUE(Place(kSlow, {1, 1}).starts_with("PlaceLoadoutUnit "));
    EXPECT_TRUE(Place(kDear, {1, 2}).starts_with("PlaceLoadoutUnit "));
}

TEST_F(Planting, PausesThePacketOfAPlantThatMayBeOnTheBoardOnlyOnce) {
    const EventRecorder<UnitSpawnedEventArgs> spawned(context.Output);
    Place(kUnique, {1, 2});
    RunTick<LoadoutCooldownSystem>(context);
    EXPECT_EQ(CooldownOf(kUnique), 3);
    UnitDestroyer::DestroyUnit(context,
                               *context.SimObjects.FindSimObject(spawned.Events.at(0).UnitState.InstanceId));
    RunTick<LoadoutCooldownSystem>(context);
    EXPECT_EQ(CooldownOf(kUnique), 2);
}

TEST_F(Planting, TakesChargesForInstantUse) {
    context.GridCells.AddUnitFromPosition(Spawn({.Id = kDear, .Position = {5000, 0, 5000}}));
    EXPECT_EQ(
        UseInstantly(kCheap, {0, 0}),
        "InstantUsePlantChargesChanged SpawnInstantUsePlant InstantUsePlantCooldownUpdated UnitSpawned");
    EXPECT_EQ(UseInstantly(kCheap, {0, 0}), "UnitOnCooldown");
    EXPECT_EQ(CooldownOf(kCheap), 0) << "packets have a cooldown of their own";

    EXPECT_EQ(_input.Send<SetInstantUsePlantBoostUsesRemainingMessage>(kCheap, 0),
              "SetInstantUsePlantBoostUsesRemaining InstantUsePlantChargesChanged");
    EXPECT_EQ(_input.Send<SetInstantUsePlantBoostUsesRemainingMessage>(kCheap, 0),
              "SetInstantUsePlantBoostUsesRemaining");
}

TEST_F(Planting, ContinuesWithASavedLoadout) {
    GameContext restored;
    google::protobuf::RepeatedPtrField<UnitDefinition> definitions;
    definitions.Add()->SetId(0);
    restored.UnitDatabase.SetDefinitions(definitions);
    GameInitMessage init;
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(
        R"(GameState { LoadoutData { PlantLoadout { UnitId: 0 }
             LoadoutStates { key: 0 value { Cooldown { TicksRemaining: 7  TicksTotal: 9  CountdownDisabled: true }
                                            IsSuperCharged: true } }
             LoadoutStates { key: 99 value {} } } })",
        &init));
    LoadoutInitializationSystem(restored).Start(init);
    const GameEntity& packet = *LoadoutItems::GetLoadoutEntity(restored, LoadoutItems::Packets, 0);
    EXPECT_EQ(packet.Get<LoadoutItemComponent>().ShortDebugString(),
              "CooldownTicksRemaining: 7 CooldownTicksTotal: 9 CountdownDisabled: true");
    EXPECT_TRUE(packet.Get<LoadoutItemSpecialChargeComponent>().IsSupercharged());
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
