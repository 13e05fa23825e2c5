#pragma once

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::AbilityEffectFinder {

// The first effect of that kind in the ability's timelines. An empty one if there is none, or no such
// ability.
const AbilityEffect& FindEffect(GameContext& context, int32_t abilityId, AbilityEffect::EffectCase kind);

}  // namespace TallowSimCoreLib::Game::AbilityEffectFinder
