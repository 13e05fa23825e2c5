#pragma once

#include "sim/core/runtime/GameContext.h"

class AbilityTimelineDefinition;

namespace TallowSimCoreLib::Game {

// Each time an ability runs, it plays one of its timeline groups: the first whose constraints are met, or
// else the first of all. The timelines of the group are usually played one after the other. Each has an
// action cycle, which says when and how often the ability acts.
namespace AbilityTimelineEvaluator {

// Chooses the targets of the timeline whose cycle is about to start. If the ability is not running yet,
// starts its run with the first timeline.
void TrackTimeline(GameContext& context, GameEntity& ability);

// Chooses a timeline group and the first targets.
void InitializeTimelineWithTargets(GameContext& context, GameEntity& ability);

// GetCurrentTimeline returns the timeline that the ability is playing. IsLastTimelineInGroup is true if no
// other timeline follows it. Call these functions only while the ability is running.
const AbilityTimelineDefinition& GetCurrentTimeline(const GameEntity& ability);
bool IsLastTimelineInGroup(const GameEntity& ability);

}  // namespace AbilityTimelineEvaluator

}  // namespace TallowSimCoreLib::Game
