#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game::TargetPrioritizer {

// Brings the targets into the order that the source's targeting prefers.
void PrioritizeTargets(GameContext& context, TargetIds& targets, const GameEntity& source,
                       TargetPriority priority);

// Keeps as many of the targets as that, one random number for each.
void FilterForChosenTargetsInRandomOrder(GameContext& context, TargetIds& targets, int32_t numTargets);

}  // namespace TallowSimCoreLib::Game::TargetPrioritizer
