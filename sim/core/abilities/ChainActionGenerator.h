#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::ChainActionGenerator {

// Hits each target of the ability, and hops on from it to others nearby: one payload for each hit.
void Create(GameContext& context, GameEntity& ability, const AbilityTimelineDefinition& timeline,
            const ActionTypeDefinition::ChainAction& chain);

}  // namespace TallowSimCoreLib::Game::ChainActionGenerator
