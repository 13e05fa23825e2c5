#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game {

// Chooses the targets of an ability: whoever its targeting finds and is not immune to it, in order of
// priority and no more than it wants.
namespace TargetSetter {

// For the next action of an ability. Some keep to the targets that they had first, as long as these last.
const TargetIds& ChooseTargets(GameContext& context, GameEntity& ability,
                               const AbilityTimelineDefinition& timeline);

void SetTargets(GameContext& context, GameEntity& ability, const TargetingDefinition& targeting);
void SetTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                const TargetingDefinition& targeting);

// The steps of it: first everybody within reach, then only whom the unit can and wants to have.
void AddAllTargetsForStrategy(GameContext& context, TargetIds& targets, const GameEntity& unit,
                              const TargetingDefinition& targeting);
void RemoveUnactionableTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                               const TargetingDefinition& targeting);

}  // namespace TargetSetter

}  // namespace TallowSimCoreLib::Game
