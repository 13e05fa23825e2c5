#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameEntity.h"

namespace TallowSimCoreLib::Game::TargetCriteriaEvaluator {

// True if the target, a unit or a cell, meets all criteria of the targeting.
bool MatchesCriteria(const TargetingDefinition& targeting, const GameEntity& target,
                     const GameEntity& source);

}  // namespace TallowSimCoreLib::Game::TargetCriteriaEvaluator
