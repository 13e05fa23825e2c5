#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game::LaneChecker {

// Finds targets along lanes, in front of the unit and behind it. If the unit covers several lanes, it
// searches from each of them, and can find the same target several times.
void AddAllTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                   const TargetingDefinition& targeting);

// Returns the first unit that is a visible target, or null.
const GameEntity* GetFirstValidTarget(GameContext& context, const GameEntity& unit,
                                      const TargetingDefinition& targeting);

}  // namespace TallowSimCoreLib::Game::LaneChecker
