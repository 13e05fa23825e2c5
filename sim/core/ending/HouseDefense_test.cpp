#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "sim/core/battle/Rules_testing.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class HouseDefense : public RulesTest {
  protected:
    void AddInstantDefense(int32_t charges) {
        const UnitId plant = DefinePlant(Has({.Trigger = "Trigger: ON_MANUAL_ACTIVATE",
                                              .Targeting = kSelf,
                                              .Actions = Do({"ModifySun { Delta { Base: 1 } }"})}));
        SetParameters("InstantDefenseLineInCentigrids: 100");
        SetState("InstantDefensePlant { CurrentCharges: " + std::to_string(charges) +
                 " CurrentInstantUsePlant { Enabled: true  UnitId: " + std::to_string(plant) + " } }");
    }

    // Lets a zombie reach the house, so that the player is offered a rescue: a plant that saves the house.
    // Returns this zombie.
    GameEntity& RunToTheOffer() {
        const UnitId rescue =
            DefinePlant(Has({.Trigger = "Trigger: ON_ACTIVATE", .Actions = Do({"Destroy {}"})}));
        SetParameters("HasDefaultLossAversionUnit: true  DefaultLossAversionUnitId: " +
                      std::to_string(rescue));
        GameEntity& zombie = AddZombie({1, -1});
        Run();
        return zombie;
    }
};

TEST_F(HouseDefense, EachChargeSendsOnePlantIntoTheLaneOfAZombie) {
    AddInstantDefense(2);
    const auto& jumps = Record<SimObjectMovedEventArgs>();
    const auto& charges = Record<InstantDefensePlantChargesChangedEventArgs>();
    AddZombie({3, 1});
    Run();
    EXPECT_THAT(jumps, IsEmpty());

    for (int32_t lane : {4, 0, 1})
        AddZombie({lane, 0});
    Run(2);
    ASSERT_EQ(jumps.size(), 2u);
    EXPECT_EQ(jumps[0].Position, (Position{-5000, 0, 45000}));
    EXPECT_EQ(jumps[1].Position, (Position{-5000, 0, 5000}));
    EXPECT_TRUE(context.Partitions.GetUnits(4).Contains(Find(jumps[0].InstanceId)));
    EXPECT_FALSE(context.Partitions.GetUnits(2).Contains(Find(jumps[0].InstanceId)));
    EXPECT_EQ(Bank(SUN), 2) << "both have fired";
    EXPECT_EQ(charges.back().Value, 0);
    EXPECT_EQ(UnitFinder::FindNextInstantDefensePlant(context), nullptr);
}

TEST_F(HouseDefense, ADeclinedRescueLosesInTheNextTick) {
    const auto& offers = Record<PointOfLossEventArgs>();
    const auto& ends = TicksOf<SimEndedEventArgs>();
    const InstanceId zombie = RunToTheOffer().Id();
    EXPECT_EQ(offers.at(0).ZombieInstanceId, zombie);
    EXPECT_TRUE(context.HasUnique<WaitingOnInputComponent>());

    Send<LossAversionResponseMessage>(false);
    Run();
    EXPECT_THAT(ends, ElementsAre(2));
    EXPECT_EQ(offers.size(), 1u);
}

TEST_F(HouseDefense, AnAcceptedRescueSavesTheBattleOnce) {
    const auto& ends = TicksOf<SimEndedEventArgs>();
    const GameEntity& zombie = RunToTheOffer();
    Send<LossAversionResponseMessage>(true);
    Run(3);
    EXPECT_FALSE(zombie.IsAlive());
    AddZombie({1, -1});
    Run();
    EXPECT_THAT(ends, ElementsAre(5));
}

TEST_F(HouseDefense, WinsOnceNoZombieIsLeftAndTheLastProjectileHasLanded) {
    init.MutableGameDefinition()->MutableGameModeConfig()->SetDisableWinByAllZombiesKilled(false);
    AddWave(DefineZombie(), 2);
    const auto& zombies = Record<UnitSpawnedEventArgs>();
    const auto& wins = TicksOf<AllZombiesKilledEventArgs>();
    const auto& ends = TicksOf<SimEndedEventArgs>();
    Run(3);
    GameEntity& plant = AddPlant({2, 0});
    Give(plant, {.ActionType = "LobberProjectile { FlightTimeInMs: 1500  OnlyHitsTarget: true }"});
    Run();
    Apply(plant, Find(zombies.at(0).UnitState.InstanceId), {"Destroy {}"});
    Run(100);
    EXPECT_THAT(wins, ElementsAre(50));
    EXPECT_EQ(ends, wins);
}

TEST_F(HouseDefense, NoRescueIsOfferedAfterARescueInAnEarlierStage) {
    SetState("Resources { NumLossAversionsUsed: 1 }");
    const auto& ends = TicksOf<SimEndedEventArgs>();
    RunToTheOffer();
    EXPECT_THAT(ends, ElementsAre(1));
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
