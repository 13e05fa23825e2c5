#pragma once

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::AbilityEffectFinder {

// Returns the first effect of this kind in the ability's timelines. Returns an empty effect if the ability
// has no such effect or does not exist.
const AbilityEffect& FindEffect(GameContext& context, int32_t abilityId, AbilityEffect::EffectCase kind);

}  // namespace TallowSimCoreLib::Game::AbilityEffectFinder
