/*
 * Applies cheat messages to units that are looked up by their id. An unknown id is never an error:
 * the unit part is skipped. The functions differ in when they dispatch the message, as some do it
 * only once the unit is found and others in any case. Changes to stats go through permanent
 * modifiers, and removals go through UnitDestroyer.
 */
#include "sim/core/units/UnitCheater.h"

#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/runtime/GameComponentsLookup.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitLevelSetter.h"
#include "simcore/components/ForcePrioritizeAbilityBehaviorComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/CheatDisableUnitMovementMessage.proto.h"
#include "simcore/messages/CheatForceUnitPrioritizeAbility.proto.h"
#include "simcore/messages/CheatModifyUnitStatMessage.proto.h"
#include "simcore/messages/CheatMoveUnitMessage.proto.h"
#include "simcore/messages/CheatRemoveAllZombiesMessage.proto.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/CheatSetEnemyImmunityMessage.proto.h"
#include "simcore/messages/CheatSetUnitLevel.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// The event is built after the modifier has been added, so NewStatValue already includes it. It is
// dispatched here for the given stat only, so each mapped stat needs its own call.
void ApplyModifier(GameContext& context, GameEntity& unit, StatType type, int32_t value) {
    StatLifecycleUtility::AddPermanentModifier(context, unit, type, value);
    context.Output.Dispatch(
        AddedModifierEventArgs{.Stat = type,
                               .BaseStatValue = StatExtensions::GetCurrentStatValue(unit, type),
                               .NewStatValue = StatCalculator::Calculate(unit, type),
                               .InstanceId = unit.Id()});
}

}  // namespace

void UnitCheater::SetEnemyImmunity(GameContext& context, const CheatSetEnemyImmunityMessage& message) {
    GameEntity* unit = UnitFinder::FindUnit(context, message.InstanceId());
    if (unit == nullptr) return;
    context.Output.Dispatch(message);
    // Immunity is a stat that is switched on by a permanent modifier of 1. Switching it off
    // removes the modifier instead of adding an opposite one.
    if (message.Enabled())
        StatLifecycleUtility::AddPermanentModifier(context, *unit, ENEMY_IMMUNITY_STAT, 1);
    else
        StatLifecycleUtility::RemovePermanentModifier(context, *unit, ENEMY_IMMUNITY_STAT);
}

void UnitCheater::RemoveUnit(GameContext& context, const CheatRemoveUnitMessage& message) {
    GameEntity* unit = UnitFinder::FindUnit(context, message.UnitInstanceId());
    if (unit == nullptr) return;
    context.Output.Dispatch(message);
    // The unit is destroyed through UnitDestroyer directly, without setting RemovedComponent and
    // waiting for the removal system.
    UnitDestroyer::DestroyUnitWithRemovedMessage(context, *unit);
}

void UnitCheater::RemoveUnitAllZombies(GameContext& context, const CheatRemoveAllZombiesMessage& message) {
    // Dispatched once for the whole cheat and before the first zombie goes, even if there are
    // none.
    context.Output.Dispatch(message);
    for (GameEntity& zombie : UnitFinder::GetZombies(context))
        UnitDestroyer::DestroyUnitWithRemovedMessage(context, zombie);
}

void UnitCheater::CheatMoveUnit(GameContext& context, const CheatMoveUnitMessage& message) {
    context.Output.Dispatch(message);
    GameEntity* unit = UnitFinder::FindUnit(context, message.UnitInstanceId());
    if (unit == nullptr) return;

    // The message gives X directly, but the lane as a row. Column 0 is used just to get the Z of
    // that row, and its X is ignored.
    const Position target = {message.PositionXInCentigrids() * BoardUtil::WorldUnitsPerCentiTile, 0,
                             BoardUtil::GetPosition({message.GridCellRow(), 0}).Z};
    UnitPositionUtils::ChangePositionAndBoundaries(*unit, target, context);
    // The previous position is set to the target as well, so that the jump does not look like a
    // movement across the board. The unit must already have this component.
    target.CopyTo(unit->Get<PreviousPositionComponent>());
    context.Output.Dispatch(SimObjectMovedEventArgs{message.UnitInstanceId(), target});
}

void UnitCheater::CheatDisableUnitMovement(GameContext& context,
                                           const CheatDisableUnitMovementMessage& message) {
    context.Output.Dispatch(message);
    // The message has been dispatched by now, even if no unit has this id.
    if (GameEntity* unit = UnitFinder::FindUnit(context, message.UnitInstanceId()))
        unit->Set<DisabledMovementComponent>();
}

void UnitCheater::CheatForcePriortizeAbility(GameContext& context,
                                             const CheatForceUnitPrioritizeAbilityMessage& message) {
    context.Output.Dispatch(message);
    // Replace makes the latest message count if an ability was already being forced.
    if (GameEntity* unit = UnitFinder::FindUnit(context, message.UnitInstanceId()))
        unit->Replace<ForcePrioritizeAbilityBehaviorComponent>().SetAbilityId(message.AbilityId());
}

void UnitCheater::SetUnitLevel(GameContext& context, const CheatSetUnitLevelMessage& message) {
    context.Output.Dispatch(message);
    if (GameEntity* unit = UnitFinder::FindUnit(context, message.UnitInstanceId()))
        UnitLevelSetter::SetUnitLevel(context, *unit, message.Level());
}

void UnitCheater::CheatModifyUnitStat(GameContext& context, const CheatModifyUnitStatMessage& message) {
    GameEntity* unit = UnitFinder::FindUnit(context, message.InstanceId());
    if (unit == nullptr) return;
    context.Output.Dispatch(message);
    // A stat type without a component cannot be modified. The message has already been dispatched
    // at this point, but no modifier is added.
    if (GameComponentsLookup::FindByStat(message.StatType()) < 0) return;

    ApplyModifier(context, *unit, message.StatType(), message.Value());

    // Some stats are mapped to further stats. Each of these gets the same value as its own
    // permanent modifier, with its own event, provided that ShouldAddMetaStat accepts it for this
    // unit.
    const auto metaStats = MetaStatMap::GetMappedStats(message.StatType());
    for (StatType stat : metaStats.MappedStats)
        if (StatLifecycleUtility::ShouldAddMetaStat(*unit, metaStats, stat))
            ApplyModifier(context, *unit, stat, message.Value());
}

}  // namespace TallowSimCoreLib::Game
