/*
 * Counts down timed modifiers by one at each update, removes the expired ones and reports the new
 * value of each affected stat. A flag on the unit, which StatLifecycleUtility sets when it adds a
 * timed modifier, lets other units be skipped.
 */
#include "sim/core/combat/StatDurationSystem.h"

#include <algorithm>
#include <utility>

#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "simcore/components/ModifierDuration.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

bool IsTimed(const StatModifier& modifier) { return modifier.DurationType() == TIMED_DURATION; }

bool RemoveExpiredModifiers(Stat& stat) {
    auto& modifiers = *stat.MutableModifiers();
    const int count = modifiers.size();
    // Goes backwards, because a deletion shifts the modifiers behind it.
    for (int i = count - 1; i >= 0; --i) {
        StatModifier& modifier = modifiers[i];
        if (!IsTimed(modifier)) continue;
        modifier.SetRemainingDuration(modifier.RemainingDuration() - 1);
        // A modifier with 1 left reaches 0 and goes in this same update.
        if (modifier.RemainingDuration() <= 0) modifiers.DeleteSubrange(i, 1);
    }
    return modifiers.size() < count;
}

}  // namespace

// Returns at once for most units, because they have no timed modifiers. MayHaveTimedModifiers is cleared
// first, and set again if the unit still has a timed modifier.
void StatDurationSystem::Update(GameEntity& unit) {
    if (!std::exchange(unit.MayHaveTimedModifiers, false)) return;

    StatExtensions::ForEachStat(unit, [&](Stat& stat) {
        const bool hasExpired = RemoveExpiredModifiers(stat);
        // Several stats share the flag, so it is only ever set here. Clearing it for one stat
        // would lose the timed modifiers of another.
        if (std::ranges::any_of(stat.Modifiers(), IsTimed)) unit.MayHaveTimedModifiers = true;
        if (!hasExpired) return;

        const int32_t value = StatCalculator::Calculate(stat);
        context.Output.Dispatch(RemovedModifierEventArgs{.Stat = stat.Type(),
                                                         .NewStatValue = value,
                                                         .BaseStatValue = stat.CurrentValue(),
                                                         .InstanceId = unit.Id()});
        // This must come last, because it can remove the component that holds the stat, and the
        // reference is then no longer valid.
        StatLifecycleUtility::RemoveStatIfSpent(context, unit, stat);
    });
}

}  // namespace TallowSimCoreLib::Systems
