#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::GoalChecker {

// Matches all zombies that are able to reach the house, wherever they are now.
inline constexpr Matcher ReachedGoalMatcher =
    AllOf<PositionComponent, UnitComponent, ZombieComponent>()
        .NoneOf<ObstacleComponent, CantReachGoalComponent, DeadComponent>();

bool DidReachGoal(GameContext& context, const GameEntity& unit);

}  // namespace TallowSimCoreLib::Game::GoalChecker
