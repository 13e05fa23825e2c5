/*
 * Adds and removes stats and modifiers, and keeps the mapped targeting tags in step with the
 * stats. Adding a modifier creates its stat when needed, and removing one can remove the stat
 * again. Timed modifiers also set the flag that makes StatDurationSystem visit the unit.
 */
#include "sim/core/combat/StatLifecycleUtility.h"

#include <algorithm>
#include <stdexcept>

#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/targeting/TargetingTagsLifecycleUtility.h"
#include "simcore/components/ModifierDuration.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

Stat& StatLifecycleUtility::AddStat(GameContext& context, GameEntity& entity, StatType type, int32_t value) {
    const int component = GameComponentsLookup::FindByStat(type);
    // Throws before the entity is changed.
    if (component < 0) throw std::invalid_argument("no component holds " + StatType_Name(type));

    entity.AddAt(component);
    Stat& stat = *StatExtensions::FindStatAt(entity, component);
    // The stat has to know its type, because RemoveStatIfSpent and StatDurationSystem read it from
    // there.
    stat.SetType(type);
    stat.SetCurrentValue(value);
    TargetingTagsLifecycleUtility::AddMappedTargetingTags(context, entity, type);
    return stat;
}

void StatLifecycleUtility::RemoveStat(GameContext& context, GameEntity& entity, StatType type) {
    // A missing stat causes no event and no change of tags.
    if (StatExtensions::FindStat(entity, type) == nullptr) return;

    entity.RemoveAt(GameComponentsLookup::FindByStat(type));
    TargetingTagsLifecycleUtility::RemoveMappedTargetingTags(context, entity, type);
    context.Output.Dispatch(RemovedStatEventArgs{.Stat = type, .InstanceId = entity.Id()});
}

void StatLifecycleUtility::RemoveStatIfSpent(GameContext& context, GameEntity& entity, const Stat& stat) {
    // Both tests are needed. Base 50 with a flat -50 calculates to 0, but the stat must stay for
    // the time when the modifier ends.
    if (stat.CurrentValue() == 0 && StatCalculator::Calculate(stat) == 0)
        RemoveStat(context, entity, stat.Type());
}

void StatLifecycleUtility::AddStatModifier(GameContext& context, GameEntity& entity, StatModifier modifier) {
    Stat* stat = StatExtensions::FindStat(entity, modifier.Type());
    if (stat == nullptr) stat = &AddStat(context, entity, modifier.Type(), 0);
    // Without the flag, StatDurationSystem would skip the unit and the modifier would not run out.
    if (modifier.DurationType() == TIMED_DURATION) entity.MayHaveTimedModifiers = true;

    auto& modifiers = *stat->MutableModifiers();
    auto sameStack = std::find_if(modifiers.begin(), modifiers.end(), [&](const StatModifier& other) {
        // StackId 0 means that a modifier never merges.
        return modifier.StackId() != 0 && modifier.StackId() == other.StackId();
    });
    if (sameStack == modifiers.end()) {
        modifiers.Add(std::move(modifier));
    } else {
        // A value of 10 with 5 left, merged with a new 20 with 60 left, becomes 30 with 60 left.
        modifier.SetValue(modifier.Value() + sameStack->Value());
        *sameStack = std::move(modifier);
    }
}

// Sets no StackId, so repeated calls add separate modifiers. Of +10 and +20, StatCalculator then
// counts only the 20.
void StatLifecycleUtility::AddPermanentModifier(GameContext& context, GameEntity& entity, StatType type,
                                                int32_t value) {
    StatModifier modifier;
    modifier.SetType(type);
    modifier.SetDurationType(PERMANENT_DURATION);
    modifier.SetValueType(FLAT_VALUE_TYPE);
    modifier.SetValue(value);
    AddStatModifier(context, entity, std::move(modifier));
}

void StatLifecycleUtility::RemovePermanentModifier(GameContext& context, GameEntity& entity, StatType type) {
    Stat* stat = StatExtensions::FindStat(entity, type);
    if (stat == nullptr) return;

    auto& modifiers = *stat->MutableModifiers();
    // Matches by duration type alone, so the modifier found may come from another caller or have
    // another value.
    auto first = std::find_if(modifiers.begin(), modifiers.end(), [](const StatModifier& modifier) {
        return modifier.DurationType() == PERMANENT_DURATION;
    });
    if (first == modifiers.end()) return;

    modifiers.erase(first);
    RemoveStatIfSpent(context, entity, *stat);
}

// DAMAGE_STAT, for example, changes BONUS_ARMOR_DAMAGE_STAT only on units that already have it,
// while CHILL_PERCENT_STAT adds missing speed stats.
bool StatLifecycleUtility::ShouldAddMetaStat(const GameEntity& entity,
                                             const MetaStatMap::MetaStatEntry& entry, StatType stat) {
    return entry.AddStatIfNotPresent || StatExtensions::FindStat(entity, stat) != nullptr;
}

}  // namespace TallowSimCoreLib::Game
