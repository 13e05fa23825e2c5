#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game {

// Chooses the targets of an ability: the units or cells that its targeting finds, except those that are
// immune, in order of priority and up to the maximum number.
namespace TargetSetter {

// Chooses the targets for the next action of an ability. Some abilities are locked to their first targets as
// long as these targets are valid.
const TargetIds& ChooseTargets(GameContext& context, GameEntity& ability,
                               const AbilityTimelineDefinition& timeline);

void SetTargets(GameContext& context, GameEntity& ability, const TargetingDefinition& targeting);
void SetTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                const TargetingDefinition& targeting);

// The two steps of SetTargets. AddAllTargetsForStrategy adds all targets within reach.
// RemoveUnactionableTargets removes targets that the unit cannot target, and then those above the maximum
// number.
void AddAllTargetsForStrategy(GameContext& context, TargetIds& targets, const GameEntity& unit,
                              const TargetingDefinition& targeting);
void RemoveUnactionableTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                               const TargetingDefinition& targeting);

}  // namespace TargetSetter

}  // namespace TallowSimCoreLib::Game
