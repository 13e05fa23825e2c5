#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameEntity.h"

namespace TallowSimCoreLib::Game::TargetCriteriaEvaluator {

// Whether the target, a unit or a cell, is what the source's targeting asks for.
bool MatchesCriteria(const TargetingDefinition& targeting, const GameEntity& target,
                     const GameEntity& source);

}  // namespace TallowSimCoreLib::Game::TargetCriteriaEvaluator
