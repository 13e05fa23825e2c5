#pragma once

#include "sim/core/runtime/Shapes.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

// The space that an entity has moved through in this tick, from its old position to its new one. For a new
// projectile, this space begins at the unit that fired it.
namespace MovementUtil {

Line CreateMovementLine(const GameEntity& entity);    // without the hitbox
Box CreateUnitMovementBox(const GameEntity& entity);  // with the hitbox

Line CreateMovementLineClampedToFloor(const GameEntity& entity);

// The hitbox of a slope at its current position.
RightTriangularPrism CreateTriangularPrismHitbox(const GameEntity& entity);

}  // namespace MovementUtil

}  // namespace TallowSimCoreLib::Game
