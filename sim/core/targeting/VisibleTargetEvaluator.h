#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"

// Whether an ability has anybody to aim at.
namespace TallowSimCoreLib::Game::VisibleTargetEvaluator {

bool HasVisibleTarget(GameContext& context, GameEntity& ability);

// Remembers where the target is, too, for shots that find none later.
bool CheckVisibleTargetAndTrackLocation(GameContext& context, GameEntity& ability);

// Whether a unit within reach counts as one.
bool IsValidTarget(GameContext& context, const GameEntity& unit, const TargetingDefinition& targeting,
                   const GameEntity& source);

}  // namespace TallowSimCoreLib::Game::VisibleTargetEvaluator
