#pragma once

#include "sim/core/runtime/GameContext.h"

// Whether an ability has anybody to aim at.
namespace TallowSimCoreLib::Game::VisibleTargetEvaluator {

bool HasVisibleTarget(GameContext& context, GameEntity& ability);

// Remembers where the target is, too, for shots that find none later.
bool CheckVisibleTargetAndTrackLocation(GameContext& context, GameEntity& ability);

}  // namespace TallowSimCoreLib::Game::VisibleTargetEvaluator
