#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game::LaneChecker {

// For a targeting that reaches along lanes, ahead of the unit and behind it. A unit that covers several lanes
// looks from each of them, and may find the same target more than once.
void AddAllTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                   const TargetingDefinition& targeting);

// The first of them that is a visible target, or null.
const GameEntity* GetFirstValidTarget(GameContext& context, const GameEntity& unit,
                                      const TargetingDefinition& targeting);

}  // namespace TallowSimCoreLib::Game::LaneChecker
