#include "sim/core/combat/StatDurationSystem.h"

#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Systems {

namespace {

bool RemoveExpiredModifiers(Stat& stat) {
    auto& modifiers = *stat.MutableModifiers();
    const int count = modifiers.size();
    for (int i = count - 1; i >= 0; --i) {
        StatModifier& modifier = modifiers[i];
        if (modifier.DurationType() != TIMED_DURATION) continue;
        modifier.SetRemainingDuration(modifier.RemainingDuration() - 1);
        if (modifier.RemainingDuration() <= 0) modifiers.DeleteSubrange(i, 1);
    }
    return modifiers.size() < count;
}

}  // namespace

void StatDurationSystem::Update(GameEntity& unit) {
    StatExtensions::ForEachStat(unit, [&](Stat& stat) {
        if (!RemoveExpiredModifiers(stat)) return;

        const int32_t value = StatCalculator::Calculate(stat);
        context.Output.Dispatch(RemovedModifierEventArgs{.Stat = stat.Type(),
                                                         .NewStatValue = value,
                                                         .BaseStatValue = stat.CurrentValue(),
                                                         .InstanceId = unit.Id()});
        StatLifecycleUtility::RemoveStatIfSpent(context, unit, stat);
    });
}

}  // namespace TallowSimCoreLib::Systems
