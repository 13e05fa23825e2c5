#pragma once

#include "sim/core/runtime/Shapes.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

// What things swept over in this tick, from where they were to where they are. New projectiles come all the
// way from their shooter.
namespace MovementUtil {

Line CreateMovementLine(const GameEntity& entity);    // without the extent of its hitbox
Box CreateUnitMovementBox(const GameEntity& entity);  // with it

Line CreateMovementLineClampedToFloor(const GameEntity& entity);

// Where it stands now, cut to its slope.
RightTriangularPrism CreateTriangularPrismHitbox(const GameEntity& entity);

}  // namespace MovementUtil

}  // namespace TallowSimCoreLib::Game
