#include <google/protobuf/util/message_differencer.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/runtime/MtRandom.h"
#include "simcore/components/PayloadComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

class EffectTest : public BattleTest {
  protected:
    // Returns a payload of the plant with this effect.
    PayloadComponent Build(const std::string& effect) {
        AbilityTimelineDefinition timeline;
        Parse(Do({effect}), timeline);
        PayloadComponent built =
            PayloadFactory::CreatePayload(context, plant, {}, timeline).Get<PayloadComponent>();
        built.ClearSourceId();
        built.ClearSourceUnitId();
        return built;
    }

    GameEntity& plant = AddPlant({2, 1});
};

// This test covers only some effects, because the other effects are tested together with their resolvers.
TEST_F(EffectTest, EffectsBecomeActionsInWorldUnitsAndTicks) {
    const std::pair<const char*, const char*> cases[] = {
        {"SpawnUnit { UnitId: 4  NumSpawnLocations { Min { Base: 2 } Max { Base: 2 } } "
         "DelayBetweenSpawnsPerLocation: 9 "
         "TargetPatternId: 3  ActionType { LobberProjectile {} } TargetType: SPAWN_TARGET_VACANT_CELL }",
         "Actions { MakeSpawnUnit { UnitId: 4  NumSpawnLocations: 2  DelayBetweenSpawnsPerLocation: 9 "
         "TargetPatternId: 3  ActionType { LobberProjectile {} } TargetType: SPAWN_TARGET_VACANT_CELL } }"},
        {"SpawnUnits { UnitId: 4  NumUnits { Min { Base: 1 } Max { Base: 3 } } DelayBetweenSpawns: 500 "
         "InitialRandomSpawnDelay { Min { Base: 5 } Max { Base: 6 } } PlacementOffsetX { Base: -20 } }",
         "Actions { SpawnUnit { UnitId: 4  MinNumUnits: 1  MaxNumUnits: 3  SpawnDelayBetweenUnits: 500 "
         "MinInitialSpawnDelay: 5  MaxInitialSpawnDelay: 6  PlacementOffsetX: -2000  XPosition: 15000 "
         "UnitLevel: 1  PlantFoodLevel: 1  PromotionLevel: 1 } }"},
        {"SpawnPushedObstacle { ObstacleId: 4  DistanceFromUnitInCentigrids: 60  StaysAttachedwhileBounced: "
         "true }",
         "Actions { SpawnPushedObstacle { ObstacleId: 4  DistanceFromUnit: 6000  StaysAttachedWhenBouncing: "
         "true } }"},
        {"StoreUnit { IsVisible: true }", "Actions { StoreUnit { IsVisible: true } }"},
        {"ChangeHitbox { Hitbox { WidthInCentigrids: 5 } }",
         "Actions { ChangeHitbox { Hitbox { WidthInCentigrids: 5 } } }"},
        {"ModifySun { Delta { Base: 2 } IsInstant: true }",
         "Actions { ModifySun {} } Values { key: 18 value: 2 } Values { key: 25 value: 1 }"},
        {"SetSunGenerationRate { SunGenerationRateInMs { Base: 700 } }",
         "Actions { SetSunGenerationRate {} } Values { key: 23 value: 700 }"},
        {"DelayFutureWaves { DelayInMs { Base: 2000 } }",
         "Actions { DelayFutureWaves { DelayInTicks: 60 } }"},
        {"PromoteUnit {}", "Actions { PromoteUnit {} }"},
        {"ApplyPlantFood {}", "Actions { ApplyPlantFood {} }"},
        {"DetachAttachedUnit {}", "Actions { DetachAttachedUnit {} }"},
        {"RepopulateUnitFormation {}", "Actions { RepopulateUnitFormation {} }"},
    };
    for (auto [effect, text] : cases) {
        PayloadComponent expected;
        Parse(text, expected);
        const PayloadComponent built = Build(effect);
        EXPECT_TRUE(google::protobuf::util::MessageDifferencer::Equals(built, expected))
            << built.ShortDebugString();
    }
    EXPECT_EQ(context.Rng.CallCount(), 0u);
}

TEST_F(EffectTest, EveryEffectOfTheSchemaHasARule) {
    const auto* kinds = AbilityEffect::descriptor()->FindOneofByName("Effect");
    for (int i = 0; i < kinds->field_count(); ++i) {
        const std::string name = kinds->field(i)->name();
        if (name == "ApplyTag" || name == "ArmorPiercing" || name == "ModifyUnitStats")
            continue;  // these effects add nothing to PayloadComponent if they are empty
        EXPECT_GT(Build(name + " {}").ByteSizeLong(), 0u) << name;
    }
}

TEST_F(EffectTest, SunCanDependOnTheChargesUsed) {
    Give(plant,
         {.Trigger = "Trigger: ON_ACTION  HasCharges: true  NumCharges { Base: 5 }", .IntervalInMs = 0});
    Run(2);
    const auto sunOf = [&](const std::string& abilityId) {
        return PayloadExtensions::GetValue(
            Build("ModifySun { Delta { Base: 1 } UseAbilityChargesUsedAsDelta: true  ValueModifier: 3  "
                  "AbilityId: " +
                  abilityId + " }"),
            SUN_VALUE);
    };
    EXPECT_EQ(sunOf("1"), 6);
    EXPECT_EQ(sunOf("2"), 1);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
