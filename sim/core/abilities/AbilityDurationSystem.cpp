#include "sim/core/abilities/AbilityDurationSystem.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/AbilityDestroyer.h"
#include "sim/core/abilities/UnitAbilities.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "simcore/components/ModifierDuration.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

// True if the ability's duration is over. Counts down durations in ticks. AbilityLifecycleUtil counts down
// durations in attacks.
bool HasRunOut(AbilityEntry& entry) {
    if (entry.DurationType() == TIMED_DURATION) entry.SetRemainingDuration(entry.RemainingDuration() - 1);
    return (entry.DurationType() == TIMED_DURATION || entry.DurationType() == ATTACK_CYCLE_DURATION) &&
           entry.RemainingDuration() < 1;
}

void EnableOtherPrimaryAbilities(const UnitAbilities& abilities, int place) {
    for (int i = abilities.Count() - 1; i >= 0; --i)
        if (i != place && abilities[i].Ability.Has<PrimaryAbiltyComponent>())
            abilities[i].Ability.Set<EnabledAbilityComponent>();
}

}  // namespace

void AbilityDurationSystem::Update(GameEntity& unit) {
    const UnitAbilities abilities(unit);
    for (int i = abilities.Count() - 1; i >= 0; --i) {
        AbilityEntry& entry = abilities[i].Entry;
        if (!HasRunOut(entry)) continue;

        const RemovedAbilityEventArgs removed{.AbilityId = entry.AbilityId(), .UnitInstanceId = unit.Id()};
        // If the removed ability was enabled, enables the other primary abilities again. If the removed
        // ability was disabled, a newer ability has overridden all primary abilities, so they stay disabled.
        if (entry.BehaviorType() == PRIMARY_ABILITY_TYPE &&
            abilities[i].Ability.Has<EnabledAbilityComponent>())
            EnableOtherPrimaryAbilities(abilities, i);
        AbilityDestroyer::DestroyAbility(context, unit, i);
        context.Output.Dispatch(removed);
    }
}

}  // namespace TallowSimCoreLib::Systems
