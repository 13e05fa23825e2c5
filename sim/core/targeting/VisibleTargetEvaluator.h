#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"

// Functions that check whether an ability has a visible target.
namespace TallowSimCoreLib::Game::VisibleTargetEvaluator {

bool HasVisibleTarget(GameContext& context, GameEntity& ability);

// True if the ability has a visible target. Stores the target's position in the ability, for lobbed
// projectiles that find no target later.
bool CheckVisibleTargetAndTrackLocation(GameContext& context, GameEntity& ability);

// True if `source` can target `unit`, and `unit` is visible. Checks neither whether `unit` is within reach,
// nor whether it is an enemy or an ally.
bool IsValidTarget(GameContext& context, const GameEntity& unit, const TargetingDefinition& targeting,
                   const GameEntity& source);

}  // namespace TallowSimCoreLib::Game::VisibleTargetEvaluator
