#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"

namespace TallowSimCoreLib::Game::LinearProjectileBehaviorBuilder {

// Flies along the lane, or at a fixed angle to it.
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);

}  // namespace TallowSimCoreLib::Game::LinearProjectileBehaviorBuilder
