#include "sim/core/battle/CombatFixtures_testing.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/runtime/UnitId.h"

namespace TallowSimCoreLib::Game {

namespace {

constexpr const char* kAims = "Trigger: ON_ACTION  TriggerConstraints { MustHaveVisibleTarget {} }";

std::string Ahead(int32_t centigrids) {
    return "Targeting: TARGET_TYPE_ENEMIES  MaxTargets: 1  TargetingStrategy { Lane { Lanes { "
           "ForwardDistanceInCentrids: " +
           std::to_string(centigrids) + " } } }";
}

// Builds the start of a battle. Each kind of unit gets one ability.
class FixtureBuilder {
  public:
    FixtureBuilder() {
        BattleTest::SetUpEmptyBoard(*Init);
        BattleTest::Parse(R"(GameModeConfig { DisableWinByAllZombiesKilled: false }
                 GlobalParameters { EndOfGameTimeoutInMs: 5000  ActionDelayTimeInMs { Max: 300 } }
                 TargetPatterns { Id: 1  TargetAreas { PositionInCentigrids { X: -150  Z: -150 }
                                                       SizeInCentigrids { X: 300  Z: 300 } } })",
                          *Init->MutableGameDefinition());
    }

    UnitId DefinePlant(int32_t health, const AbilityText& ability) {
        return Define(
            "Faction: PLANTS  UnitProperties { Plant {} }  ProjectileSpawnPoints { Position { X: 20  Y: 40 } "
            "}",
            health, ability);
    }

    UnitId DefineBiter(int32_t health, const std::vector<std::string>& effects) {
        return Define(
            "Faction: ZOMBIES  UnitProperties { Zombie {} }  MovementType { Linear { ScalableSpeedInCGpS { "
            "Base: 60 } } }",
            health,
            {.Trigger = kAims,
             .Targeting = Ahead(40),
             .ActionType = "Melee {}",
             .Actions = BattleTest::Do(effects)});
    }

    void Place(UnitId id, GridCell cell) {
        PreSpawnUnitInstance& unit = *Init->MutableGameState()->MutablePreSpawnData()->MutableUnits()->Add();
        unit.SetUnitId(id);
        unit.SetRow(cell.Row);
        unit.SetColumn(cell.Column);
    }

    const std::shared_ptr<GameInitMessage> Init = std::make_shared<GameInitMessage>();

  private:
    UnitId Define(const std::string& text, int32_t health, const AbilityText& ability) {
        GameSimDefinition& definition = *Init->MutableGameDefinition();
        const std::string id = std::to_string(definition.Units().size() + 1);
        BattleTest::Parse("Id: " + id + " " + ability.ToString(), *definition.MutableAbilities()->Add());
        UnitDefinition& unit = *definition.MutableUnits()->Add();
        BattleTest::Parse(
            text + " Id: " + id + " Behaviors { Abilities { Type: DEFAULT_ABILITY_TYPE  Id: " + id +
                " } } Hitbox { WidthInCentigrids: 80  HeightInCentigrids: 80  BreadthInCentigrids: 80 }",
            unit);
        (*unit.MutableCustomData())["Health"].MutableValues()->Add(health);
        (*unit.MutableCustomData())["Damage"].MutableValues()->Add(10);
        return unit.Id();
    }
};

}  // namespace

std::shared_ptr<GameInitMessage> CombatFixtures::CreateMixedBattle() {
    FixtureBuilder battle;
    const std::string knockback =
        "Knockback { DistanceInCentigrids { Base: 20 } SpeedInCentigridsPerSec { Base: 200 } }";
    const std::string chill =
        "ModifyUnitStats { Duration { Timed { TimeInMs { Base: 600 } } } "
        "Modifiers { Stat: CHILL_PERCENT_STAT  ValueType: PERCENT_VALUE_TYPE  Value { Base: -40 } } }";
    const std::string sometimes = "Constraints { ProcChance { PercentChance { Base: 40 } } }";
    const AbilityText plants[] = {
        {.Trigger = kAims,
         .Targeting = Ahead(900),
         .ActionType = "LinearProjectile { SpeedInCentigridsPerSec: 500 }",
         .Actions = BattleTest::Do({"Attack {}", knockback}),
         .More = "HasRandomDelayBeforeStarting: true"},
        {.Trigger = kAims,
         .ActionType = "TargetedProjectile { SpeedInCentigridsPerSec: 700 }",
         .Actions = BattleTest::Do({"Attack {}", chill})},
        {.Trigger = kAims,
         .ActionType =
             "LobberProjectile { FlightTimeInMs: 900  MaxHeightInCentiGrids: 200  OnlyHitsTarget: true }",
         .Actions = BattleTest::Do({"Explode { TargetPatternId: 1 }"})},
        {.Trigger = kAims,
         .Targeting = Ahead(900),
         .ActionType = "RicochetProjectile { SpeedInCentigridsPerSec: 600  MaxRicochets { Base: 3 } }",
         .Actions =
             BattleTest::Do({"Attack {}", "Impact {}"}) + BattleTest::Do({"PushAwayFromLane {}"}, sometimes)},
        {.Trigger = kAims,
         .ActionType = "Chain { TargetPatternId: 1  MaxHits { Base: 3 } PercentChanceToChain { Base: 70 } }",
         .Actions =
             BattleTest::Do({"Attack {}"}) +
             BattleTest::Do(
                 {"PullTowardSelf { MoveTimeInMs { Base: 100 } SpeedInCentigridsPerSec { Base: 200 } }"},
                 sometimes)},
    };
    const UnitId guard = battle.DefinePlant(
        400, {.Trigger = kAims,
              .Targeting = Ahead(150),
              .ActionType =
                  "OrbitingProjectile { RevolutionTimeInMs { Base: 800 } SpawnOffsetInCentigrids { X: 80 } "
                  "LifespanInMs { Base: 900 } PassThroughTargets { Base: 3 } HitTargetsInRadius: true }"});
    const UnitId biter = battle.DefineBiter(200, {"Attack {}"});
    const UnitId thrower = battle.DefineBiter(200, {"Attack {}",
                                                    "Bounce { DisplacementInCentigrids { Base: -100 } "
                                                    "TimeInMs { Base: 500 } MaxHeightInCentigrids: 80 }"});
    for (int32_t row = 0; row < BoardUtil::NumRows; ++row) {
        battle.Place(battle.DefinePlant(400, plants[row]), {row, 0});
        battle.Place(guard, {row, 5});
        battle.Place(row == 2 ? thrower : biter, {row, 7});
        battle.Place(biter, {row, 8});
    }
    return battle.Init;
}

std::shared_ptr<GameInitMessage> CombatFixtures::CreateCrowdedBattle() {
    constexpr int32_t kTough = 10'000'000;
    FixtureBuilder battle;
    const UnitId plant =
        battle.DefinePlant(kTough, {.Trigger = kAims,
                                    .Targeting = Ahead(1000),
                                    .ActionType = "LinearProjectile { SpeedInCentigridsPerSec: 300 }",
                                    .IntervalInMs = 1500});
    const UnitId zombie = battle.DefineBiter(kTough, {"Attack {}"});
    for (int32_t row = 0; row < BoardUtil::NumRows; ++row) {
        for (int32_t column = 0; column < BoardUtil::NumCols; ++column)
            battle.Place(plant, {row, column});
        for (int i = 0; i < 12; ++i)
            battle.Place(zombie, {row, BoardUtil::NumCols + i % 2});
    }
    return battle.Init;
}

}  // namespace TallowSimCoreLib::Game
