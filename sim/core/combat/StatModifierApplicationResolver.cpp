/*
 * Applies a payload's stat modifier to its target, then to the stats mapped to it, and finally
 * handles the target's formation. Immunity is checked separately for each stat, and each modifier
 * gets its own duration from damage type and level difference. Some stats also affect the
 * formation: a speed increase is shared with the other members, and the rest try to detach the
 * target.
 */
#include "sim/core/combat/StatModifierApplicationResolver.h"

#include <algorithm>

#include "sim/core/combat/DamageTypeModifierCalculator.h"
#include "sim/core/combat/LevelDifferentialCalculator.h"
#include "sim/core/combat/MetaStatMap.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/units/UnitDetacher.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/StatsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Modifiers of other stats leave the formation as it is.
constexpr StatType kFormationStats[] = {BUTTER_STAT, FREEZE_STAT,        SNOTTED_STAT,
                                        STUN_STAT,   CHILL_PERCENT_STAT, SPEED_PERCENT_STAT};

// True if the unit has the resistance against modifiers of this stat. Such a unit is immune to these
// modifiers, whatever the value of the resistance.
bool HasResistance(const GameEntity& unit, StatType stat) {
    switch (stat) {
        case FREEZE_STAT:
            return unit.Has<FreezeResistanceStatComponent>();
        case CHILL_PERCENT_STAT:
            return unit.Has<ChillResistanceStatComponent>();
        // One resistance covers all three of these stats.
        case STUN_STAT:
        case BUTTER_STAT:
        case SNOTTED_STAT:
            return unit.Has<StunResistanceStatComponent>();
        default:
            return false;
    }
}

// Takes the modifier by value, because type and duration are changed for this unit and stat. Each
// call thus starts from the original duration and not from one that is already reduced.
void ApplyModifierOnTarget(GameContext& context, const GameEntity& payload, GameEntity& unit,
                           StatModifier modifier, StatType type) {
    if (HasResistance(unit, type)) return;
    modifier.SetType(type);
    // Only the duration is scaled, never the modifier's value.
    modifier.SetRemainingDuration(StatResistanceModifierCalculator::CalculateModifiedValue(
        context, modifier.RemainingDuration(), payload, unit));
    StatLifecycleUtility::AddStatModifier(context, unit, std::move(modifier));

    // The stat exists now, because AddStatModifier creates a missing one. The reported value
    // includes all its modifiers, not just the new one.
    const Stat& stat = *StatExtensions::FindStat(unit, type);
    context.Output.Dispatch(AddedModifierEventArgs{.Stat = type,
                                                   .BaseStatValue = stat.CurrentValue(),
                                                   .NewStatValue = StatCalculator::Calculate(stat),
                                                   .InstanceId = unit.Id()});
}

// Applies the modifier to its own stat, and to the other stats that MetaStatMap names for that stat. If the
// unit resists the modifier's own stat, the other stats are modified all the same.
void ApplyModifier(GameContext& context, const GameEntity& payload, GameEntity& unit,
                   const StatModifier& modifier) {
    ApplyModifierOnTarget(context, payload, unit, modifier, modifier.Type());
    const auto metaStats = MetaStatMap::GetMappedStats(modifier.Type());
    for (StatType stat : metaStats.MappedStats)
        if (StatLifecycleUtility::ShouldAddMetaStat(unit, metaStats, stat))
            ApplyModifierOnTarget(context, payload, unit, modifier, stat);
}

// Expects that the member itself already has the modifier, and reaches everyone else. If the first
// of two children is the member, the parent and the second child are modified. If the parent is
// the member, both children are.
void ApplyModifierToFormation(GameContext& context, const GameEntity& payload, GameEntity& member,
                              const StatModifier& modifier) {
    GameEntity* parent = &member;
    if (!member.Has<FormationParentComponent>()) {
        const auto* child = member.Find<FormationChildComponent>();
        parent = child != nullptr ? UnitFinder::FindUnit(context, child->ParentId()) : nullptr;
        // The unit is in no formation, or its parent cannot be found.
        if (parent == nullptr) return;
        ApplyModifier(context, payload, *parent, modifier);
    }
    for (const InstanceId id : parent->Get<FormationParentComponent>().ChildInstanceIds()) {
        GameEntity* child = UnitFinder::FindUnit(context, id);
        // Skips children that no longer exist, and the member, which would otherwise get the
        // modifier twice.
        if (child != nullptr && child != &member) ApplyModifier(context, payload, *child, modifier);
    }
}

}  // namespace

// The damage type comes first, and the level percentage applies to its result. If the damage type
// turns 60 into 30 and the level gives -50 percent, 15 remains.
int32_t StatResistanceModifierCalculator::CalculateModifiedValue(GameContext& context, int32_t value,
                                                                 const GameEntity& source,
                                                                 const GameEntity& target) {
    return LevelDifferentialCalculator::CalculateWithStatusEffectResistance(
        context, DamageTypeModifierCalculator::CalculateValue(context, value, source, target).Value, source,
        target);
}

void StatModifierApplicationResolver::Resolve(GameContext& context, const PayloadAction& action,
                                              GameEntity& payload, GameEntity& target) {
    const StatModifier& modifier = action.StatModifier().Modifier();
    ApplyModifier(context, payload, target, modifier);

    if (std::ranges::count(kFormationStats, modifier.Type()) == 0) return;
    // A speed modifier of 0 or less takes the other branch, like a freeze or a stun. That branch
    // runs even if the target resisted the modifier, because ApplyModifier reports no result.
    if (modifier.Type() == SPEED_PERCENT_STAT && modifier.Value() > 0)
        ApplyModifierToFormation(context, payload, target, modifier);
    else
        UnitDetacher::TryDetachFormation(context, target);
}

}  // namespace TallowSimCoreLib::Game
