/*
 * Rebuilds the entities of a saved board in an order in which each step finds what it needs. Units
 * come first, because stored units look up their storers and abilities are linked to their units.
 * Projectiles follow, and in a new stage the leftover references to missing projectiles are then
 * dropped. Units that are not to be restored are remembered by id, so that their abilities can be
 * dropped too.
 */
#include "sim/core/saves/BoardEntityInitializationSystem.h"

#include <algorithm>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/companions/UnitStorage.h"
#include "sim/core/loadout/LoadoutDatabases.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/saves/ComponentSerializer.h"
#include "sim/core/saves/SaveStateFactory.h"
#include "sim/core/units/EntityFactory.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitLevelSetter.h"
#include "sim/core/units/UnitStateFactory.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/ActionCooldownComponent.proto.h"
#include "simcore/components/ConsumedProjectileComponent.proto.h"
#include "simcore/components/DamageTypeComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PredictedDamageComponent.proto.h"
#include "simcore/components/StoredComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

// RestoreUnit does not enter units with any of these components in the grid. Stored units may
// still get their cells back in ReturnStoredUnitsToTheirCells.
constexpr ComponentMask kOutsideTheGrid = MaskOf<PusheeComponent, FormationChildComponent, StoredComponent>();

// Creates the entity with its saved id and components but does not register it. The caller must
// pass it to SimObjects::AddSimObject or destroy it.
template <class Instance>
GameEntity& Deserialize(GameContext& context, const Instance& saved) {
    return SimObjectDeserializer::Deserialize(context, saved.InstanceId(), saved.Components());
}

// Removes everything that units and abilities have stored about projectiles, because a new stage begins
// without the projectiles of the previous stage.
void ForgetLostProjectiles(GameContext& context) {
    for (GameEntity& unit : context.GetGroup(AllOf<PredictedDamageComponent>()))
        unit.Remove<PredictedDamageComponent>();
    // A consumer keeps its component if its projectile is found, so this must run after the
    // projectiles have been restored. Predicted damage is removed without such a check.
    for (GameEntity& consumer : context.GetGroup(AllOf<ProjectileConsumerComponent>()))
        if (context.SimObjects.FindSimObject(consumer.Get<ProjectileConsumerComponent>().ProjectileId()) ==
            nullptr)
            consumer.Remove<ProjectileConsumerComponent>();
}

// Makes stored units occupy their cells again if they did so before the battle was saved. Call this after all
// units have been restored, because it looks for the units that store others.
void ReturnStoredUnitsToTheirCells(GameContext& context) {
    for (const GameEntity& unit : context.GetGroup(AllOf<StoredComponent>())) {
        const GameEntity* storer = UnitFinder::FindUnit(context, unit.Get<StoredComponent>().StorerId());
        // A unit whose storer is not found stays off the grid.
        if (storer != nullptr && UnitUnstorer::KeepsItsCells(*storer, unit))
            context.GridCells.AddUnitFromPosition(unit);
    }
}

// Puts the ability in the slot that matches its entry in the unit's AbilitiesComponent, whatever
// the order in which abilities are restored. The unit must list the ability's id and
// AbilityEntities must already have its full size, because neither is checked here.
void LinkToUnit(GameEntity& ability, GameEntity& unit) {
    const auto& entries = unit.Get<AbilitiesComponent>().Abilities();
    const auto entry = std::ranges::find(entries, ability.Id().IntValue, &AbilityEntry::EntityId);
    unit.AbilityEntities[entry - entries.begin()] = &ability;
    ability.UnitEntity = &unit;
}

// Some saves contain only the time that is left of a cooldown. For these, calculates the time that has
// passed.
void AddElapsedTime(ActionCooldownComponent& cooldown) {
    // For example, a total of 5000 ms is 150 ticks. With 60 ticks remaining, 90 have passed.
    const int32_t passed =
        TallowSimTime::ConvertMsToTicks(cooldown.TotalTimeInMs()) - cooldown.TicksRemaining();
    // An elapsed time that was saved is kept. The new value is the raw fixed-point number, not
    // whole milliseconds, so it stays an exact multiple of the tick interval.
    if (cooldown.ElapsedTimeInMs() == 0 && passed > 0)
        cooldown.SetElapsedTimeInMs((TallowSimTime::TickIntervalMs * passed).Raw);
}

}  // namespace

void BoardEntityInitializationSystem::Start(const GameInitMessage& init) {
    const BoardState& board = init.GameState().BoardState();
    // A save without a current wave state marks the start of a new stage.
    const bool isNewStage = !init.GameState().SimState().HasCurrentWaveState();
    for (const UnitBoardInstance& unit : board.Units())
        RestoreUnit(unit, isNewStage);
    ReturnStoredUnitsToTheirCells(context);
    for (const AbilityBoardInstance& ability : board.Abilities())
        RestoreAbility(ability);
    for (const ProjectileBoardInstance& projectile : board.Projectiles())
        RestoreProjectile(projectile);
    if (isNewStage) ForgetLostProjectiles(context);
}

void BoardEntityInitializationSystem::RestoreUnit(const UnitBoardInstance& saved, bool isNewStage) {
    GameEntity& unit = Deserialize(context, saved);
    // This unit has not been registered yet, so it is destroyed through the context and not
    // through SimObjects. Its id must be noted first, while the entity still exists.
    if (unit.Components().ContainsAny(SaveStateFactory::UnsavedUnits)) {
        _unitsLeftOut.insert(unit.Id());
        context.DestroyEntity(unit);
        return;
    }
    context.SimObjects.AddSimObject(unit);
    const UnitId unitId = unit.Get<UnitComponent>().UnitId();
    unit.Definition = &context.UnitDatabase.GetUnitDefinition(unitId);
    // Makes one slot for each listed ability. LinkToUnit fills them once the abilities are
    // restored.
    unit.AbilityEntities.resize(unit.Get<AbilitiesComponent>().Abilities().size());
    // In a new stage, units are raised to the level of their packet. Within a stage, they keep the level that
    // they have.
    const UnitInstance* packet = isNewStage ? context.PlayerLoadoutDatabase.FindUnit(unitId) : nullptr;
    // Levels are raised before the unit is announced below, so that the event describes the
    // upgraded unit. Without a packet, the saved levels stay.
    if (packet != nullptr) UnitLevelSetter::UpgradeUnitLevels(unit, *packet);
    // A save may lack the damage type. It then comes from the unit's definition, and a saved one
    // takes precedence.
    if (!unit.Has<DamageTypeComponent>())
        unit.Add<DamageTypeComponent>().SetId(unit.Definition->DamageTypeId());
    if (unit.Has<BossComponent>()) EntityFactory::TrackBoss(context, unit);
    context.Partitions.AddSimObject(unit);
    context.Output.Dispatch(UnitInitializedEventArgs{UnitStateFactory::CreateFrom(unit)});
    if (!unit.Components().ContainsAny(kOutsideTheGrid)) context.GridCells.AddUnitFromPosition(unit);
}

void BoardEntityInitializationSystem::RestoreAbility(const AbilityBoardInstance& saved) {
    GameEntity& ability = Deserialize(context, saved);
    const auto& component = ability.Get<AbilityComponent>();
    // The unit that owns this ability was left out, so there is nothing to link the ability to.
    if (_unitsLeftOut.contains(component.SourceId())) {
        context.DestroyEntity(ability);
        return;
    }
    context.SimObjects.AddSimObject(ability);
    // The unit is used without a null check. It must have been restored and registered by now.
    LinkToUnit(ability, *context.SimObjects.FindSimObject(component.SourceId()));
    ability.AbilityDefinition = context.AbilityDatabase.FindAbility(component.AbilityId());

    auto* cooldown = ability.Find<ActionCooldownComponent>();
    if (cooldown == nullptr) return;
    AddElapsedTime(*cooldown);
    // Cooldowns without a BroadcastCooldownComponent are restored silently. The event carries the
    // id of the unit, not of the ability, and takes its total from the broadcast component.
    if (const auto* broadcast = ability.Find<BroadcastCooldownComponent>())
        context.Output.Dispatch(ActionCooldownUpdatedEventArgs{.InstanceId = component.SourceId(),
                                                               .TicksRemaining = cooldown->TicksRemaining(),
                                                               .TicksTotal = broadcast->TotalTicks()});
}

void BoardEntityInitializationSystem::RestoreProjectile(const ProjectileBoardInstance& saved) {
    GameEntity& projectile = Deserialize(context, saved);
    context.SimObjects.AddSimObject(projectile);
    if (projectile.Has<DamageTypeComponent>()) return;
    // The damage type comes from the definition of the source unit, so the unit itself need not be
    // on the board any more.
    const UnitId source = projectile.Get<PayloadComponent>().SourceUnitId();
    projectile.Add<DamageTypeComponent>().SetId(
        context.UnitDatabase.GetUnitDefinition(source).DamageTypeId());
}

}  // namespace TallowSimCoreLib::Systems
