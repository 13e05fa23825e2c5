#pragma once

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::AbilityEffectFinder {

// Returns the first effect of this kind in the ability's timelines, or an empty effect if there is none or no
// such ability.
const AbilityEffect& FindEffect(GameContext& context, int32_t abilityId, AbilityEffect::EffectCase kind);

}  // namespace TallowSimCoreLib::Game::AbilityEffectFinder
