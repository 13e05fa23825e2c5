#pragma once

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/payloads/EffectContext.h"
#include "simcore/components/AbilitiesComponent.proto.h"

class UnitAbilityDefinition;

// What a unit's list says of an ability that it is given.
namespace TallowSimCoreLib::Game::AbilityEntryFactory {

AbilityEntry CreateFrom(const EffectContext& effectContext, const UnitAbilityDefinition& ability);

// By an effect, whose source decides how long it lasts.
AbilityEntry CreateFrom(const EffectContext& effectContext, const AbilityEffect::ApplyAbilityEffect& effect);

}  // namespace TallowSimCoreLib::Game::AbilityEntryFactory
