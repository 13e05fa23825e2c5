#include <gmock/gmock.h>

#include <set>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/combat/DamagePredictor.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/projectiles/ProjectileDestroyer.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/units/UnitDestroyer.h"
#include "simcore/components/PredictedDamageComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;

class FlightTest : public BattleTest {
  protected:
    // Runs one tick, in which the plant fires. The projectile starts to move in the next tick.
    GameEntity& Fire(const std::string& actionType, const std::string& actions = AbilityText{}.Actions) {
        const auto& spawned = Record<ProjectileSpawnedEventArgs>();
        Give(plant, {.Trigger = kOnce, .ActionType = actionType, .Actions = actions, .IntervalInMs = 0},
             "BehaviorType: SECONDARY_ABILITY_TYPE");
        Run();
        return *context.SimObjects.FindSimObject(spawned.at(0).InstanceId);
    }

    static std::string Orbit(int x, int z, const std::string& more = "RevolutionTimeInMs { Base: 1000 }") {
        return "OrbitingProjectile { SpawnOffsetInCentigrids { X: " + std::to_string(x) +
               " Z: " + std::to_string(z) + " } " + more + " }";
    }

    static constexpr const char* kStraight = "LinearProjectile { SpeedInCentigridsPerSec: 300 }";
    static constexpr const char* kLob =
        "LobberProjectile { FlightTimeInMs: 967  MaxHeightInCentiGrids: 200  OnlyHitsTarget: true }";
    static constexpr const char* kCatches = "Trigger: ON_PROJECTILE_COLLIDED_AND_CONSUMED";

    GameEntity& plant = AddPlant({2, 2}, R"(CustomData { key: "Damage" value { Values: 60 } })");
};

TEST_F(FlightTest, ALinearProjectileEndsAtItsRangeHoweverFastItFlies) {
    for (auto [speed, x] : {std::pair{"300", 55000}, {"14100", 71999}}) {
        GameEntity& shot = Fire(
            std::string("LinearProjectile { MaxTravelDistanceXInCentigrids: 300  SpeedInCentigridsPerSec: ") +
            speed + " }");
        int32_t last = 0;
        for (int i = 0; i < 40 && shot.IsAlive(); ++i, Run())
            last = PositionOf(shot).X;
        EXPECT_NEAR(last, x, 1);
    }
}

TEST_F(FlightTest, ATargetedProjectileCanCrossLanesAndFlyBackwards) {
    for (GridCell cell : {GridCell{4, 5}, {2, 0}, {0, 2}}) {
        GameEntity& zombie = AddZombie(cell);
        Fire("TargetedProjectile { SpeedInCentigridsPerSec: 300 }");
        Run(40);
        EXPECT_EQ(HealthOf(zombie), 40) << cell.ToString();
        UnitDestroyer::DestroyUnit(context, zombie);
    }
}

TEST_F(FlightTest, ALobbedProjectileHitsAWalkingTargetOneTickAfterItsFlightTime) {
    for (int32_t speedPercent : {100, 10}) {
        GameEntity& zombie =
            AddZombie({3, 7}, "MovementType { Linear { ScalableSpeedInCGpS { Base: 90 } } }");
        StatExtensions::SetCurrentStatValue(zombie, MOVEMENT_SPEED_RAW_STAT, speedPercent);
        GameEntity& lob = Fire(kLob);
        Run(29);
        EXPECT_EQ(HealthOf(zombie), 100) << speedPercent;
        Run();
        EXPECT_EQ(HealthOf(zombie), 40) << speedPercent;
        EXPECT_FALSE(lob.IsAlive());
        UnitDestroyer::DestroyUnit(context, zombie);
    }
}

TEST_F(FlightTest, ALobbedProjectileMissesATargetThatHasLeftAndTheNextProjectileAimsAtTheSameSpot) {
    GameEntity& zombie = AddZombie({2, 7});
    Give(plant, {.ActionType = kLob});
    const auto& spawned = Record<ProjectileSpawnedEventArgs>();
    Run();
    Apply(plant, zombie, {"PushAwayFromLane {}", "AddTargetingRequirement { Tag: 1 }"});
    Run(31);
    EXPECT_EQ(HealthOf(zombie), 100);
    ASSERT_EQ(spawned.size(), 2u);
    EXPECT_EQ(spawned[1].Velocity, spawned[0].Velocity);
}

TEST_F(FlightTest, ALobbedProjectileWithoutATargetHitsTheMiddleOfTheLane) {
    Fire("LobberProjectile { FlightTimeInMs: 1000  MaxHeightInCentiGrids: 300 }");
    GameEntity& under = AddZombie({2, 3});
    GameEntity& middle = AddZombie({2, 4});
    Run(35);
    EXPECT_EQ(HealthOf(under), 100);
    EXPECT_EQ(HealthOf(middle), 40);
}

TEST_F(FlightTest, LobbedProjectilesCountAsPredictedDamageUntilTheyAreDestroyed) {
    GameEntity& zombie = AddZombie({2, 7});
    GameEntity& first = Fire(kLob);
    EXPECT_EQ(Fire(kLob).Get<DamagePredictorComponent>().DamageAmount(), 40);
    EXPECT_TRUE(DamagePredictor::WillDieFromFutureDamage(zombie));
    ProjectileDestroyer::Destroy(context, first);
    EXPECT_EQ(zombie.Get<PredictedDamageComponent>().DamageAmount(), 40);
}

TEST_F(FlightTest, AnOrbiterCirclesItsUnitAndDiesWithIt) {
    GameEntity& orbiter = Fire(Orbit(100, 0));
    GameEntity& brief = Fire(Orbit(0, 100, "LifespanInMs { Base: 300 }"));
    Run(14);
    EXPECT_EQ(PositionOf(orbiter), (Position{15000, 0, 25000}));
    EXPECT_FALSE(brief.IsAlive());
    EXPECT_EQ(EffectContext(plant).GetUnitOrbitingProjectileCount(), 1);
    Apply(plant, plant, {"Destroy {}"});
    Run();
    EXPECT_FALSE(orbiter.IsAlive());
}

TEST_F(FlightTest, AnOrbiterHitsEveryUnitInItsRadiusInEachRevolutionWhereverItStarts) {
    const UnitId thin = DefineZombie("Hitbox { WidthInCentigrids: 2 }");
    for (GridCell cell : UnitGridCellArea{.Left = 1, .Right = 3, .Top = 3, .Bottom = 1})
        if (cell != GridCell{2, 2}) Spawn(thin, cell);
    Spawn(thin, {2, 5});
    for (auto [x, z] : {std::pair{200, 0},
                        {0, 200},
                        {-200, 0},
                        {0, -200},
                        {-150, -150},
                        {150, 150},
                        {-150, 150},
                        {190, 60}}) {
        const auto& impacts = Record<UnitImpactedEventArgs>();
        GameEntity& orbiter = Fire(
            Orbit(
                x, z,
                "RevolutionTimeInMs { Base: 200 } HitTargetsInRadius: true  PassThroughTargets { Base: 99 }"),
            Do({"Impact {}"}));
        for (int revolution = 0; revolution < 2; ++revolution) {
            const size_t before = impacts.size();
            Run(6);
            std::set<int32_t> hit;
            for (size_t i = before; i < impacts.size(); ++i)
                hit.insert(impacts[i].TargetId);
            EXPECT_EQ(hit.size(), 8u) << x << " " << z;
        }
        ProjectileDestroyer::Destroy(context, orbiter);
    }
}

TEST_F(FlightTest, AnOrbiterEndsAtItsLastHitUnlessItsLimitIsNegative) {
    AddZombie({2, 3});
    const auto& impacts = Record<UnitImpactedEventArgs>();
    for (auto [passThroughs, hits] : {std::pair{0, 1u}, {1, 2u}, {-1, 4u}}) {
        const size_t before = impacts.size();
        Fire(Orbit(-100, 0,
                   "RevolutionTimeInMs { Base: 200 } HitTargetsInRadius: true  PassThroughTargets { Base: " +
                       std::to_string(passThroughs) + " }"),
             Do({"Impact {}"}));
        Run(23);
        EXPECT_EQ(impacts.size() - before, hits) << passThroughs;
    }
}

TEST_F(FlightTest, ARicochetZigzagsFromUnitsAndEdges) {
    GameEntity& zombie = AddZombie({2, 3});
    const auto& impacts = Record<UnitImpactedEventArgs>();
    GameEntity& shot = Fire("RicochetProjectile { SpeedInCentigridsPerSec: 300  MaxRicochets { Base: 2 } }",
                            Do({"Attack {}", "Impact {}"}));
    Run(7);
    const int32_t away = shot.Get<VelocityComponent>().Vz();
    EXPECT_NEAR(std::abs(away), 707, 1);
    Run(40);
    EXPECT_NEAR(shot.Get<VelocityComponent>().Vz(), -away, 1);

    GameEntity& last = AddZombie({2, 8});
    Run(40);
    EXPECT_FALSE(shot.IsAlive());
    EXPECT_EQ(HealthOf(last), 40);
    ASSERT_EQ(impacts.size(), 3u);
    EXPECT_EQ(impacts[0].TargetId, zombie.Id());
    EXPECT_EQ(impacts[1].TargetId, UnitImpactedEventArgs::BoardEdgeId);
    EXPECT_EQ(context.Rng.CallCount(), 1u);
}

TEST_F(FlightTest, AnImpactFiresProjectilesThatSkipTheUnitThatWasHit) {
    GameEntity& first = AddZombie({2, 4});
    GameEntity& second = AddZombie({2, 6});
    GameEntity& third = AddZombie({2, 7});
    Fire(kStraight, Do({"Attack {}", std::string("ImpactActions { ActionTypes { ") + kStraight + " } " +
                                         Do({"Attack {}"}) + " }"}));
    Run(70);
    EXPECT_EQ(HealthOf(first), 40);
    EXPECT_EQ(HealthOf(second), 40);
    EXPECT_EQ(HealthOf(third), 100);
}

TEST_F(FlightTest, AnImpactWorksAfterItsSourceIsDestroyed) {
    GameEntity& zombie = AddZombie({2, 4});
    const std::string explode = Do({"Explode { TargetPatternId: " + std::to_string(DefinePattern(0)) + " }"});
    Give(plant, {.Trigger = "Trigger: ON_DEATH",
                 .Actions = Do({"Attack {}", "ModifyValuePercent { Type: DAMAGE  Modifier { Base: -50 } }",
                                "ImpactActions { ActionTypes { Instant {} } " + explode + " }",
                                std::string("ImpactActions { ActionTypes { ") + kStraight + " } }"}),
                 .IntervalInMs = 0});
    const auto& spawned = Record<ProjectileSpawnedEventArgs>();
    const InstanceId plantId = plant.Id();
    const UnitId unitId = plant.Get<UnitComponent>().UnitId();
    Apply(zombie, plant, {"Destroy {}"});
    Run();
    EXPECT_EQ(HealthOf(zombie), 40);
    ASSERT_EQ(spawned.size(), 1u);
    EXPECT_EQ(spawned[0].SourceId, plantId);
    EXPECT_EQ(spawned[0].SourceUnitId, unitId);
}

TEST_F(FlightTest, ACaughtProjectileIsDestroyedWhenItsLastHolderLetsGo) {
    GameEntity& zombie = AddZombie({2, 4});
    Give(zombie,
         {.Trigger = kCatches,
          .ActionType = "LinearProjectile { SpeedInCentigridsPerSec: 300  UseConsumedProjectile: true }",
          .IntervalInMs = 100});
    GameEntity& shot = Fire(kStraight);
    const auto& spawned = Record<ProjectileSpawnedEventArgs>();
    Run(25);
    ASSERT_TRUE(shot.IsAlive());
    EXPECT_EQ(PositionOf(shot).X, 41000);
    ASSERT_EQ(spawned.size(), 1u);
    EXPECT_EQ(spawned[0].ConsumedProjectileId, shot.Id());

    Run(15);
    EXPECT_FALSE(shot.IsAlive());
    EXPECT_EQ(HealthOf(zombie), 100);
    EXPECT_EQ(HealthOf(plant), 90);
}

TEST_F(FlightTest, AnAbilityHoldsOneProjectileAtATime) {
    GameEntity& zombie = AddZombie({2, 4});
    Give(zombie, {.Trigger = kCatches, .Actions = ""});
    Fire(kStraight);
    Fire(kStraight);
    Run(20);
    EXPECT_EQ(HealthOf(zombie), 40);
}

TEST_F(FlightTest, LinearAndLobbedProjectilesCanBeDeflectedOrSwallowed) {
    GameEntity& zombie = AddZombie({2, 4});
    const auto& deflected = Record<DeflectConsumedProjectileEventArgs>();
    const auto& consumed = Record<ProjectileConsumedEventArgs>();
    for (const char* answer : {"DeflectProjectile {}", "Instant {}"}) {
        Give(zombie, {.Trigger = std::string(kCatches) + " HasCharges: true  NumCharges { Base: 2 }",
                      .Targeting = kSelf,
                      .ActionType = answer,
                      .Actions = Do({"DeflectConsumedProjectile {}"}),
                      .IntervalInMs = 0});
        for (const char* actionType : {kStraight, kLob}) {
            GameEntity& shot = Fire(actionType);
            Run(30);
            EXPECT_FALSE(shot.IsAlive());
        }
    }
    EXPECT_EQ(consumed.size(), 4u);
    EXPECT_EQ(deflected.size(), 2u);
    EXPECT_EQ(HealthOf(zombie), 100);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
