#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game::TargetPrioritizer {

// Sorts the targets by `priority`, the best target first.
void PrioritizeTargets(GameContext& context, TargetIds& targets, const GameEntity& source,
                       TargetPriority priority);

// Keeps numTargets random targets, and removes the others. Draws one random number for each target that it
// keeps.
void FilterForChosenTargetsInRandomOrder(GameContext& context, TargetIds& targets, int32_t numTargets);

}  // namespace TallowSimCoreLib::Game::TargetPrioritizer
