#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::GoalChecker {

// Matches the zombies that can reach the house. DidReachGoal says whether one of them has reached it.
inline constexpr Matcher ReachedGoalMatcher =
    AllOf<PositionComponent, UnitComponent, ZombieComponent>()
        .NoneOf<ObstacleComponent, CantReachGoalComponent, DeadComponent>();

bool DidReachGoal(GameContext& context, const GameEntity& unit);

}  // namespace TallowSimCoreLib::Game::GoalChecker
