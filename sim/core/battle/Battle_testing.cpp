#include "sim/core/battle/Battle_testing.h"

#include <google/protobuf/text_format.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/payloads/ActionResolvers.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/values/UnitProgression.h"

namespace TallowSimCoreLib::Game {

std::string AbilityText::ToString() const {
    return "TriggerData { " + Trigger + " } TargetDefinition { " + Targeting +
           " } TimelineGroups { Timelines { InheritTriggerTargeting: true  ActionType { " + ActionType +
           " } ActionCycle { ScalableIntervalInMs { Base: " + std::to_string(IntervalInMs) + " } } " +
           Actions + " } } " + More;
}

void BattleTest::SetUpEmptyBoard(GameInitMessage& init) {
    Parse(R"(
        GameDefinition {
          GameModeConfig { DisableWinByAllZombiesKilled: true }
          GlobalParameters {
            ZombieSpawnOffsetInCentigrids: 50
            ZombieDetectionOffsetInCentigrids: 20
            UnitLeftEdgePushLimitOffsetInCentigrids: 10
            UnitRightEdgePushLimitOffsetInCentigrids: 40
            LeftSideOutOfBoundsOffsetInCentigrids: -200
            RightSideOutOfBoundsOffsetInCentigrids: 250
            BouncedOutOfBoundsExtraDistanceCentigrids: 100
            GameEndGoalInCentigrids: -40
            MoveToAdjacentLaneVelocityZInCentigrids: 300
            MoveToAdjacentLaneCooldownInMs: 1000
            DamageOverTimeTickRateInMs: 1000
          }
        }
        GameState { SimState { seed: 1 } })",
          init);
}

std::string BattleTest::Do(const std::vector<std::string>& effects, const std::string& constraints) {
    std::string action = " Actions { " + constraints;
    for (const std::string& effect : effects)
        action += " Effects { Effect { " + effect + " } }";
    return action + " } ";
}

UnitId BattleTest::DefinePlant(const std::string& text) {
    return DefineUnit("Faction: PLANTS  UnitProperties { Plant {} } " + text);
}

UnitId BattleTest::DefineZombie(const std::string& text) {
    return DefineUnit("Faction: ZOMBIES  UnitProperties { Zombie {} } " + text);
}

UnitId BattleTest::DefineUnit(const std::string& text) {
    auto& units = *init.MutableGameDefinition()->MutableUnits();
    UnitDefinition& unit = *units.Add();
    Parse("Hitbox { WidthInCentigrids: 80  HeightInCentigrids: 80  BreadthInCentigrids: 80 }" + text, unit);
    unit.SetId(units.size());
    for (auto [key, value] : {std::pair{"Health", 100}, {"Damage", 10}}) {
        auto& values = *(*unit.MutableCustomData())[key].MutableValues();
        if (values.empty()) values.Add(value);
    }
    context.UnitDatabase.SetDefinitions(units);
    return unit.Id();
}

int32_t BattleTest::DefineAbility(const std::string& text) {
    auto& abilities = *init.MutableGameDefinition()->MutableAbilities();
    AbilityDefinition& ability = *abilities.Add();
    Parse(text, ability);
    ability.SetId(abilities.size());
    context.AbilityDatabase.SetAbilities(abilities);
    return ability.Id();
}

int32_t BattleTest::DefinePattern(int32_t rangeInCentigrids) {
    auto& patterns = *init.MutableGameDefinition()->MutableTargetPatterns();
    TargetPatternDefinition& pattern = *patterns.Add();
    pattern = TargetPatternDatabase::GetTargetPatternForRange(rangeInCentigrids);
    pattern.SetId(patterns.size());
    context.TargetPatternDatabase.SetPatterns(patterns);
    return pattern.Id();
}

GameEntity& BattleTest::Spawn(UnitId id, GridCell cell) {
    Start();
    GameEntity& unit = UnitSpawner::SpawnUnitWithoutCellOccupancy(
        context, {.Id = id,
                  .Progression = UnitProgression::Default,
                  .Position = context.BoardElevation.GetFloorPosition(cell)});
    context.GridCells.AddUnitFromPosition(unit);
    return unit;
}

int32_t BattleTest::Give(GameEntity& unit, const AbilityText& ability, const std::string& entry) {
    AbilityEntry unitAbility;
    Parse(entry, unitAbility);
    unitAbility.SetAbilityId(DefineAbility(ability.ToString()));
    AbilityApplier::AddAbility(context, unit, unitAbility);
    return unitAbility.AbilityId();
}

void BattleTest::Apply(const GameEntity& source, const GameEntity& target,
                       const std::vector<std::string>& effects) {
    const int32_t abilityId = DefineAbility(AbilityText{.Actions = Do(effects)}.ToString());
    const AbilityDefinition& ability = *context.AbilityDatabase.FindAbility(abilityId);
    GameEntity& payload =
        PayloadFactory::CreatePayload(context, source, ability, ability.TimelineGroups()[0].Timelines()[0]);
    payload.Get<TargetsComponent>().MutableTargets()->Add(target.Id());
    for (const PayloadAction& action : payload.Get<PayloadComponent>().Actions())
        ActionResolvers::Resolve(context, action, payload);
}

void BattleTest::Start() {
    if (!std::exchange(_hasStarted, true)) _state.Initialize(_init);
}

void BattleTest::Run(int32_t ticks) {
    Start();
    for (int32_t i = 0; i < ticks; ++i)
        _state.Update();
}

Position BattleTest::PositionOf(const GameEntity& entity) {
    return Position::FromComponent(entity.Get<PositionComponent>());
}

int32_t BattleTest::HealthOf(const GameEntity& unit) {
    return unit.IsAlive() ? StatCalculator::Calculate(unit, HEALTH_STAT) : 0;
}

void BattleTest::Parse(const std::string& text, google::protobuf::Message& message) {
    EXPECT_TRUE(google::protobuf::TextFormat::MergeFromString(text, &message)) << text;
}

}  // namespace TallowSimCoreLib::Game
