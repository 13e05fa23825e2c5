#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::GoalChecker {

// The zombies that can get to the house.
inline constexpr Matcher ReachedGoalMatcher =
    AllOf<PositionComponent, UnitComponent, ZombieComponent>()
        .NoneOf<ObstacleComponent, CantReachGoalComponent, DeadComponent>();

bool DidReachGoal(GameContext& context, const GameEntity& unit);

}  // namespace TallowSimCoreLib::Game::GoalChecker
