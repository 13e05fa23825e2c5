#pragma once

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/payloads/EffectContext.h"
#include "simcore/components/AbilitiesComponent.proto.h"

class UnitAbilityDefinition;

// The entries with which abilities are added to a unit's list.
namespace TallowSimCoreLib::Game::AbilityEntryFactory {

AbilityEntry CreateFrom(const EffectContext& effectContext, const UnitAbilityDefinition& ability);

// For an ability that an effect gives to a unit. Its duration can depend on the levels of the effect's
// source.
AbilityEntry CreateFrom(const EffectContext& effectContext, const AbilityEffect::ApplyAbilityEffect& effect);

}  // namespace TallowSimCoreLib::Game::AbilityEntryFactory
