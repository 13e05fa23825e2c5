#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/battle/Rules_testing.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/powerups/PacketStrikes.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/UnitId.h"
#include "simcore/messages/ActivateOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"
#include "simcore/messages/PromoteUnitMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnLoadoutMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnSunMeterMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnLoadoutMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnSunMeterMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Powerups : public RulesTest {
  protected:
    Powerups() {
        SetDefinition(
            "Resources { PlantFoodUsesMax: 3  PromotionUsesMax: 1  SunGenerationRateInMs: 100000 }");
        SetState("Resources { CurrentPlantFood: 199 }");
        SetParameters("SunGeneratedFromPlantFood: 7  SunGeneratedFromPromotionUse: 11");
    }

    // Defines a plant that produces this much sun when it gets its ability. So the sun shows whether the
    // plant has the ability yet.
    UnitId DefinePlantWith(const std::string& abilityType, int32_t sun = 1) {
        return DefinePlant(Has({.Trigger = "Trigger: ON_ACTIVATE",
                                .Targeting = kSelf,
                                .Actions = Do({"ModifySun { Delta { Base: " + std::to_string(sun) + " } }"})},
                               abilityType));
    }
    // Returns text for a behavior with two abilities: an attack, and a plant food ability that replaces it
    // for this many attacks. Each attack of the plant food ability produces one sun.
    std::string Eats(int32_t behaviorId, int32_t attacks, const std::string& effect = "Heal {}") {
        const int32_t attack = DefineAbility(AbilityText{}.ToString());
        const int32_t food = DefineAbility(
            AbilityText{.Targeting = kSelf, .Actions = Do({"ModifySun { Delta { Base: 1 } }", effect})}
                .ToString());
        return " Behaviors { Id: " + std::to_string(behaviorId) +
               " Abilities { Type: DEFAULT_ABILITY_TYPE  Id: " + std::to_string(attack) +
               " } Abilities { Type: PLANT_FOOD_ABILITY_TYPE  Id: " + std::to_string(food) +
               " ApplicationType: OVERRIDE_PRIMARY_ABILITY  ActionType: ABILITY_ACTION_TYPE_PLANT_FOOD "
               " Duration { Attacks { NumAttacks { Base: " +
               std::to_string(attacks) + " } } } } }";
    }
    void AddPacket(UnitId id, const std::string& text = "") {
        SetState("LoadoutData { PlantLoadout { Level: 1  UnitId: " + std::to_string(id) + " " + text +
                 " } }");
    }
};

TEST_F(Powerups, PlantFoodHealsAndUnfreezesAPlantAndActsInTheNextTick) {
    SetParameters("FullHealUnitsOnPlantFood: true");
    GameEntity& plant = Spawn(DefinePlantWith("PLANT_FOOD_ABILITY_TYPE"), {0, 0});
    const GameEntity& zombie = AddZombie({0, 5});
    Apply(zombie, plant, {"Attack {}"});
    StatLifecycleUtility::AddStat(context, plant, FREEZE_STAT, 1);

    ExpectRefusal<SpendPlantFoodMessage>("InvalidUnitForPlantFood", zombie.Id());
    EXPECT_EQ(Send<SpendPlantFoodMessage>(plant.Id()),
              "PlantFoodValueChanged SpendPlantFood PlantFoodActivated UnitHealed RemovedStat");
    ExpectRefusal<SpendPlantFoodMessage>("CannotPlantFoodWhilePlantFooding", plant.Id());
    Run();
    EXPECT_EQ(Bank(SUN), 1);
    ExpectRefusal<SpendPlantFoodMessage>("NotEnoughPlantFood", plant.Id());
    ExpectRefusal<SpendPlantFoodOnSunMeterMessage>("NotEnoughPlantFood");
}

TEST_F(Powerups, PlantFoodIsRefusedWhileItsAbilityRuns) {
    GameEntity& plant = AddPlant({0, 0});
    Give(plant, {.Targeting = kSelf, .Actions = ""}, "ActionType: ABILITY_ACTION_TYPE_PLANT_FOOD");
    Run(2);
    ExpectRefusal<SpendPlantFoodMessage>("CannotPlantFoodWhilePlantFooding", plant.Id());
}

TEST_F(Powerups, PlantFoodIsNeverWastedHoweverSoonItIsGiven) {
    SetState("Resources { CurrentPlantFood: 300 }");
    const GameEntity& plant =
        AddPlant({0, 0}, Eats(0, 1, "ChangeBehaviorState { BehaviorId: 1 }") + Eats(1, 1));
    AddZombie({0, 5}, R"(CustomData { key: "Health" value { Values: 1000 } })");
    for (int tick = 0; tick < 120; ++tick) {
        Send<SpendPlantFoodMessage>(plant.Id());
        Run();
    }
    EXPECT_EQ(Bank(PLANT_FOOD), 0);
    EXPECT_EQ(Bank(SUN), 3);
}

TEST_F(Powerups, APlantInTheAirTakesOnePlantFoodAndUsesAllOfItOnTheGround) {
    const std::string bounce = "Bounce { DisplacementInCentigrids { Base: 100 } TimeInMs { Base: 1000 } }";
    GameEntity& plant = AddPlant({0, 0}, Eats(0, 3));
    AddZombie({0, 5}, R"(CustomData { key: "Health" value { Values: 1000 } })");
    Apply(plant, plant, {bounce});
    Send<SpendPlantFoodMessage>(plant.Id());
    for (int32_t sun = 0; sun < 3; Run()) {
        ExpectRefusal<SpendPlantFoodMessage>("CannotPlantFoodWhilePlantFooding", plant.Id());
        ASSERT_LT(context.CurrentTick(), 200);
        sun = Bank(SUN);
    }

    Apply(plant, plant, {bounce, "Destroy {}"});
    ExpectRefusal<SpendPlantFoodMessage>("InvalidUnitForPlantFood", plant.Id());
}

TEST_F(Powerups, APlantCanBeFedAgainIfAnotherAbilityHasReplacedItsPlantFood) {
    SetState("Resources { CurrentPlantFood: 200 }");
    AddZombie({0, 5}, R"(CustomData { key: "Health" value { Values: 1000 } })");
    const int32_t curse = DefineAbility(AbilityText{.Targeting = kSelf, .Actions = ""}.ToString());
    for (const char* duration : {"Permanent {}", "Timed { TimeInMs { Base: 500 } }"}) {
        GameEntity& plant = AddPlant({1, 0}, Eats(0, 1));
        Apply(plant, plant, {"ApplyPlantFood {}"});
        Run(5);
        Apply(plant, plant,
              {"ApplyAbility { AbilityId: " + std::to_string(curse) +
               " ApplicationType: OVERRIDE_PRIMARY_ABILITY  Duration { " + duration + " } }"});
        Run(50);
        const int32_t sun = Bank(SUN);
        EXPECT_THAT(Send<SpendPlantFoodMessage>(plant.Id()), HasSubstr("PlantFoodActivated")) << duration;
        Run(5);
        EXPECT_EQ(Bank(SUN), sun + 1) << duration;
        Apply(plant, plant, {"Destroy {}"});
    }
}

TEST_F(Powerups, PlantFoodFromBoostsAndAbilitiesIsFree) {
    SetParameters("OnBoardBoostLifespanInMs: 1000");
    GameEntity& plant = Spawn(DefinePlantWith("PLANT_FOOD_ABILITY_TYPE"), {0, 0});
    const auto& boosts = Record<OnBoardPlantFoodBoostSpawnedEventArgs>();
    Send<CheatSpawnOnBoardPlantFoodBoostMessage>();
    const InstanceId boost = boosts.at(0).InstanceId;

    using Activate = ActivateOnBoardPlantFoodBoostMessage;
    ExpectRefusal<Activate>("InvalidUnitForPlantFood", boost, boost);
    ExpectRefusal<Activate>("InvalidInstanceIdForOnBoardBoostActivation", plant.Id(), plant.Id());
    EXPECT_EQ(Send<Activate>(boost, plant.Id()),
              "SimObjectDied PlantFoodActivated ActivateOnBoardPlantFoodBoost");
    Run();
    Apply(plant, plant, {"ApplyPlantFood {}"});
    Run();
    EXPECT_EQ(Bank(SUN), 2);
    EXPECT_EQ(Bank(PLANT_FOOD), 199);
}

TEST_F(Powerups, PlantFoodGrowsWithTimeAndWithPlantsThatTheEnemyKills) {
    SetDefinition("Resources { PlantFoodGenerationAmount: 10  PlantFoodGenerationRateInMs: 100 }");
    const UnitId kind = DefinePlant("UnitProperties { Plant { PlantFoodPercent: 25 } }");
    const GameEntity& victim = Spawn(kind, {0, 0});
    const GameEntity& friendlyFire = Spawn(kind, {0, 1});
    Apply(AddZombie({0, 5}), victim, {"Destroy {}"});
    Apply(victim, friendlyFire, {"Destroy {}"});
    const auto& changes = TicksOf<PlantFoodValueChangedEventArgs>();
    Run(7);
    EXPECT_THAT(changes, ElementsAre(1, 3, 6));
    EXPECT_EQ(Bank(PLANT_FOOD), 199 + 25 + 20);
}

TEST_F(Powerups, PlantFoodAndPromotionUsesBuySun) {
    EXPECT_EQ(Send<SpendPlantFoodOnSunMeterMessage>(),
              "PlantFoodValueChanged SpendPlantFoodOnSunMeter SunValueChanged");
    EXPECT_EQ(Send<SpendPromotionUseOnSunMeterMessage>(),
              "PromotionUsesChanged SpendPromotionUseOnSunMeter SunValueChanged");
    ExpectRefusal<SpendPromotionUseOnSunMeterMessage>("NotEnoughPromotionsLeft");
    EXPECT_EQ(Bank(SUN), 18);
}

TEST_F(Powerups, OnePromotionUsePromotesAllPlantsOfOneKindAtOnce) {
    const UnitId kind = DefinePlantWith("PROMOTION_ABILITY_TYPE");
    const GameEntity& veteran = Spawn(kind, {0, 0});
    Apply(veteran, veteran, {"PromoteUnit {}"});
    Run();
    const InstanceId first = Spawn(kind, {1, 0}).Id(), second = Spawn(kind, {2, 0}).Id(),
                     third = Spawn(kind, {3, 0}).Id();
    const InstanceId other = AddPlant({4, 0}).Id();
    const auto& promotions = Record<UnitsPromotedEventArgs>();

    ExpectRefusal<PromoteUnitMessage>("InvalidSimObjectForPromoting", veteran.Id());
    EXPECT_THAT(Send<PromoteUnitMessage>(second), testing::StartsWith("PromotionUsesChanged PromoteUnit "));
    EXPECT_THAT(promotions.at(0).PromotedUnitInstanceIds, ElementsAre(first, second, third));
    EXPECT_EQ(Bank(SUN), 4) << "all plants have used their abilities before the next tick";
    ExpectRefusal<PromoteUnitMessage>("NotEnoughPromotionsLeft", other);
}

TEST_F(Powerups, SomeBattlesPromoteOnlyTheChosenPlant) {
    SetParameters("PromoteIndividualUnits: true");
    const UnitId kind = DefinePlant();
    const GameEntity& other = Spawn(kind, {0, 0});
    const GameEntity& chosen = Spawn(kind, {1, 0});
    Send<PromoteUnitMessage>(chosen.Id());
    EXPECT_TRUE(chosen.Has<PromotedComponent>());
    EXPECT_FALSE(other.Has<PromotedComponent>());
}

TEST_F(Powerups, AChargedPacketGivesItsChargesToTheNextPlantAndRollsForNewCharges) {
    const UnitId kind = DefinePlantWith("PLANT_FOOD_ABILITY_TYPE");
    AddPacket(kind, "FirstStrikePercentMilleChance: 100000  TacoStrikePercentMilleChance: 1");
    SetParameters("FirstStrikePlantFoodDelayInMs: 500");
    EXPECT_EQ(Send<SpendPlantFoodOnLoadoutMessage>(kind),
              "PlantFoodValueChanged SpendPlantFoodOnLoadout UnitSuperchargeUpdated");
    EXPECT_EQ(Send<SpendPromotionUseOnLoadoutMessage>(kind),
              "PromotionUsesChanged SpendPromotionUseOnLoadout UnitTacoChargeUpdated");
    ExpectRefusal<SpendPlantFoodOnLoadoutMessage>("InvalidLoadoutForPlantFood", kind);
    ExpectRefusal<SpendPromotionUseOnLoadoutMessage>("InvalidLoadoutForPromotionUse", kind);

    const auto& spawned = Record<UnitSpawnedEventArgs>();
    EXPECT_EQ(Send<PlaceLoadoutUnitMessage>(0, GridCell{1, 1}),
              "PlaceLoadoutUnit SunValueChanged SunSpent UnitSpawned CellOccupancyChanged "
              "UnitPromotedByTacoCharge UnitsPromoted UnitTacoChargeUpdated TacoStrikeRolled "
              "PlantFoodActivated UnitSuperchargeUpdated FirstStrikeRolled UnitSuperchargeUpdated "
              "UnitCooldownUpdated LoadoutCooldownUpdated");
    EXPECT_TRUE(spawned.at(0).UnitState.IsPromoted && spawned[0].UnitState.IsSuperCharged);

    const GameEntity& plant = Find(spawned[0].UnitState.InstanceId);
    const GameEntity& zombie = AddZombie({1, 5});
    Run(15);
    Apply(zombie, plant, {"Attack {}"});
    EXPECT_EQ(HealthOf(plant), 100);
    EXPECT_EQ(Bank(SUN), 0);
    Run();
    Apply(zombie, plant, {"Attack {}"});
    EXPECT_EQ(HealthOf(plant), 90);
    EXPECT_EQ(Bank(SUN), 1);
}

TEST_F(Powerups, APacketStaysSuperchargedIfItsPlantIsDestroyedByThePromotion) {
    const UnitId kind = DefinePlant(
        Has({.Trigger = "Trigger: ON_ACTIVATE", .Targeting = kSelf, .Actions = Do({"DestroySelf {}"})},
            "PROMOTION_ABILITY_TYPE"));
    AddPacket(kind);
    Send<SpendPlantFoodOnLoadoutMessage>(kind);
    Send<SpendPromotionUseOnLoadoutMessage>(kind);
    EXPECT_THAT(Send<PlaceLoadoutUnitMessage>(0, GridCell{1, 1}), HasSubstr("SimObjectDied"));
    EXPECT_TRUE(PacketStrikes::IsSuperCharged(context, kind));
    EXPECT_EQ(context.Rng.CallCount(), 0u) << "a chance of 0 draws no random number";
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
