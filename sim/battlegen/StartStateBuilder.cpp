/*
 * Translates an authored battle and the extras of a track level into the state that a battle
 * starts from. AddTrackBattle handles a whole battle and hands its parts to smaller methods, which
 * write straight into the referenced state. Where the battle has no override for the starting sun
 * or the cascade unit, the extras or the database fill in. The Set methods overwrite and the Add
 * methods append, so a second AddTrackBattle on the same state would add the plants, boosts and
 * units again.
 */
#include "sim/battlegen/StartStateBuilder.h"

#include <algorithm>
#include <limits>

#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace GroveNovaBattleGen {

namespace {

// Three seconds for each track battle, since AddTrackBattle doesn't take a cooldown from the
// battle.
constexpr int32_t kShovelCooldownInMs = 3000;

// The first slot with this unit wins, so the uses of a second slot for the same unit aren't added.
// Returns 0 if the battle has no such slot.
int32_t FindFreeChargesForBoost(const BattleElementaryDefinition& battle, int32_t unitId) {
    for (const InstantUseTeamSlotElementaryDefinition& slot : battle.PreselectedInstantUseTeam())
        if (slot.UnitId() == unitId) return slot.Uses();
    return 0;
}

}  // namespace

void StartStateBuilder::AddTrackBattle(const BattleElementaryDefinition& battle,
                                       const TrackBattleExtras& extras) {
    SetStartingSun(battle);
    for (const TeamSlotElementaryDefinition& slot : battle.PreselectedTeam())
        AddPlantToLoadout(slot.UnitId());
    InitializeBoosts(battle, extras);
    SetInstantDefensePlant(battle.LawnMowerUnitId(), battle.LawnMowerCharges(), DefaultLevel);
    SetShovel(0, kShovelCooldownInMs);
    SetStartingPlantFood(battle.PlantFoodUses());
    AddPreSpawnedUnits(battle, extras);
    SetCascade(battle, extras);
    // The setter also raises the flag for an override, so it must not run without one. A delay of
    // 0 is a real override here.
    if (battle.HasFirstFallingSunDelayOverride())
        SetFirstFallingSunDelayOverride(battle.FirstFallingSunDelayOverrideMs());
    // An empty list leaves the inclines of the state as they are.
    if (!battle.BoardInclinesByColumn().empty())
        *_state.MutableBoardDefinition()->MutableInclinesByColumn() = battle.BoardInclinesByColumn();
}

// The default boosts in the database decide which boosts are added, and in what order. A boost
// without uses is still added, with 0. One that only the extras or the battle name is left out.
void StartStateBuilder::InitializeBoosts(const BattleElementaryDefinition& battle,
                                         const TrackBattleExtras& extras) {
    // Held in 64 bits, so that the sum below can't overflow. With 3,000,000,000 on hand, the first
    // cut gives 2,147,483,647, 2 free charges raise this to 2,147,483,649, and the second cut
    // brings it back to 2,147,483,647, which fits in 32 bits.
    constexpr int64_t kMost = std::numeric_limits<int32_t>::max();
    for (int32_t unitId : _database.GlobalParameters().DefaultInCombatBoosts()) {
        int64_t onHand =
            extras.BoostsOnHand.contains(unitId) ? std::min(extras.BoostsOnHand.at(unitId), kMost) : 0;
        AddInstantUsePlant(
            unitId, static_cast<int32_t>(std::min(onHand + FindFreeChargesForBoost(battle, unitId), kMost)));
    }
}

void StartStateBuilder::AddPreSpawnedUnits(const BattleElementaryDefinition& battle,
                                           const TrackBattleExtras& extras) {
    for (const UnitPreSpawnData& unit : battle.PreSpawnedUnits()) {
        AddPreSpawnedUnit(
            unit.UnitId(), unit.Row(), unit.Column(),
            unit.HasAfterSpawnActionDelay() ? std::optional(unit.AfterSpawnActionDelayMs()) : std::nullopt);
    }
    // Here a delay of 0 counts as none, while an authored unit above can have a delay of 0. The
    // boosts come without a position, so all of them get row 0 and column 0.
    const int32_t delay = battle.EntryInterstitialDelayMs();
    for (int32_t unitId : extras.PreBattleBoosts)
        AddPreSpawnedUnit(unitId, 0, 0, delay > 0 ? std::optional(delay) : std::nullopt);
}

// The battle's override wins over the unit of the extras, and that one wins over the global
// default.
void StartStateBuilder::SetCascade(const BattleElementaryDefinition& battle,
                                   const TrackBattleExtras& extras) {
    SetCascadeUnit(
        battle.HasCascadeUnitIdOverride()
            ? battle.CascadeUnitIdOverride()
            : extras.CascadeUnitId.value_or(_database.GlobalParameters().Cascade().CascadeUnitId()));
    if (battle.HasCascadeMeterPointsToFillMultiplier())
        SetCascadeMeterPointsToFillMultiplier(battle.CascadeMeterPointsToFillMultiplier());
}

void StartStateBuilder::SetStartingSun(const BattleElementaryDefinition& battle) {
    CombatResources& resources = *_state.MutableResources();
    resources.SetHasStartingSunOverride(battle.HasStartingSunOverride());
    // Without an override, this reads the first resource definition, so the database must have at
    // least one.
    resources.SetStartingSun(battle.HasStartingSunOverride()
                                 ? battle.StartingSunOverride()
                                 : _database.Resources().Resources()[0].AdditionalStartingSunAmount());
}

void StartStateBuilder::AddPlantToLoadout(int32_t unitId, int32_t level, int32_t plantFoodLevel,
                                          int32_t tacoLevel) {
    UnitInstance& plant = *_state.MutableLoadoutData()->MutablePlantLoadout()->Add();
    plant.SetUnitId(unitId);
    plant.SetLevel(level);
    // The taco level is stored as the promotion level.
    plant.SetPromotionLevel(tacoLevel);
    plant.SetPlantFoodLevel(plantFoodLevel);
}

void StartStateBuilder::AddInstantUsePlant(int32_t unitId, int32_t uses) {
    LoadoutPlantData& boost = *_state.MutableInstantUseLoadoutData()->MutablePlants()->Add();
    boost.SetUnitId(unitId);
    boost.SetUses(uses);
}

void StartStateBuilder::SetInstantDefensePlant(int32_t unitId, int32_t charges, int32_t level) {
    InstantUsePlantData& defense = *_state.MutableInstantDefensePlant();
    // With 0 charges the plant is disabled, but its unit and level are still written.
    defense.MutableCurrentInstantUsePlant()->SetEnabled(charges > 0);
    defense.MutableCurrentInstantUsePlant()->SetUnitId(unitId);
    defense.MutableCurrentInstantUsePlant()->SetLevel(level);
    defense.SetCurrentCharges(charges);
}

void StartStateBuilder::SetShovel(int32_t sunPercentReturned, int32_t cooldownInMs) {
    ShovelConfig& shovel = *_state.MutableShovel()->MutableConfig();
    shovel.SetEnabled(true);
    shovel.SetSunPercentReturned(sunPercentReturned);
    shovel.SetCooldownInMs(cooldownInMs);
}

void StartStateBuilder::SetStartingPlantFood(int32_t uses) {
    // The state counts 100 for each use, so 3 uses become 300.
    _state.MutableResources()->SetCurrentPlantFood(uses * 100);
}

void StartStateBuilder::AddPreSpawnedUnit(int32_t unitId, int32_t row, int32_t column,
                                          std::optional<int32_t> actionDelayMs) {
    PreSpawnUnitInstance& spawn = *_state.MutablePreSpawnData()->MutableUnits()->Add();
    spawn.SetUnitId(unitId);
    spawn.SetRow(row);
    spawn.SetColumn(column);
    // The flag tells a delay of 0 from no delay, because the number below is 0 in both cases.
    spawn.SetHasAfterSpawnActionDelay(actionDelayMs.has_value());
    spawn.SetAfterSpawnActionDelayMs(actionDelayMs.value_or(0));
}

void StartStateBuilder::SetCascadeUnit(int32_t unitId) {
    _state.MutableCascadeMeterData()->SetCascadeUnitId(unitId);
}

void StartStateBuilder::SetCascadeMeterPointsToFillMultiplier(double multiplier) {
    _state.MutableCascadeMeterData()->SetHasPointsToFillMultiplier(true);
    _state.MutableCascadeMeterData()->SetPointsToFillMultiplier(multiplier);
}

void StartStateBuilder::SetFirstFallingSunDelayOverride(int32_t delayInMs) {
    _state.MutableResources()->SetHasFirstFallingSunDelayOverride(true);
    _state.MutableResources()->SetFirstFallingSunDelayInMs(delayInMs);
}

}  // namespace GroveNovaBattleGen
