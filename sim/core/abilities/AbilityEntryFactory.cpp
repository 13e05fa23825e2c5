#include "sim/core/abilities/AbilityEntryFactory.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/payloads/EffectDurationUtil.h"

namespace TallowSimCoreLib::Game {

namespace {

template <class Definition>
AbilityEntry CreateEntry(const EffectContext& effectContext, const Definition& definition,
                         int32_t abilityId) {
    AbilityEntry entry;
    entry.SetAbilityId(abilityId);
    entry.SetBehaviorType(definition.BehaviorType());
    entry.SetApplicationType(definition.ApplicationType());
    entry.SetActionType(definition.ActionType());
    if (definition.HasDuration())
        EffectDurationUtil::SetDuration(entry, effectContext, definition.Duration());
    return entry;
}

}  // namespace

AbilityEntry AbilityEntryFactory::CreateFrom(const EffectContext& effectContext,
                                             const UnitAbilityDefinition& ability) {
    AbilityEntry entry = CreateEntry(effectContext, ability, ability.Id());
    entry.SetWeight(ability.RandomSelectionWeight());
    entry.SetCanActivateOnInactiveUnit(ability.CanActivateOnInactiveUnit());
    return entry;
}

AbilityEntry AbilityEntryFactory::CreateFrom(const EffectContext& effectContext,
                                             const AbilityEffect::ApplyAbilityEffect& effect) {
    return CreateEntry(effectContext, effect, effect.AbilityId());
}

}  // namespace TallowSimCoreLib::Game
