#pragma once

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/payloads/EffectContext.h"
#include "simcore/components/AbilitiesComponent.proto.h"

class UnitAbilityDefinition;

// Functions that create AbilityEntry messages, the elements of a unit's list of abilities.
namespace TallowSimCoreLib::Game::AbilityEntryFactory {

AbilityEntry CreateFrom(const EffectContext& effectContext, const UnitAbilityDefinition& ability);

// Creates the entry for an ability that an effect gives to a unit. The duration of the ability can depend on
// the levels of the unit that the effect comes from.
AbilityEntry CreateFrom(const EffectContext& effectContext, const AbilityEffect::ApplyAbilityEffect& effect);

}  // namespace TallowSimCoreLib::Game::AbilityEntryFactory
