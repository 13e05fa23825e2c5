#pragma once

#include "sim/core/runtime/GameContext.h"

class AbilityTimelineDefinition;
class ActionTypeDefinition;

namespace TallowSimCoreLib::Game::ActionGenerators {

// Chooses the targets of one action and sends payloads to them: at once, or on a projectile.
void CreatePayload(GameContext& context, GameEntity& ability, const AbilityTimelineDefinition& timeline,
                   const ActionTypeDefinition& actionType);

}  // namespace TallowSimCoreLib::Game::ActionGenerators
