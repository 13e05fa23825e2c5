#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::ChainActionGenerator {

// Starts a chain of hits at each target of the ability. A chain hits its first target, and then jumps to
// other units nearby. Each hit is a payload of its own.
void Create(GameContext& context, GameEntity& ability, const AbilityTimelineDefinition& timeline,
            const ActionTypeDefinition::ChainAction& chain);

}  // namespace TallowSimCoreLib::Game::ChainActionGenerator
