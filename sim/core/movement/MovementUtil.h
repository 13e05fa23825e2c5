#pragma once

#include "sim/core/runtime/Shapes.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

// The space that an entity has moved through in this tick, from its old position to its new one. For a new
// projectile, this space begins at the unit that fired it.
namespace MovementUtil {

Line CreateMovementLine(const GameEntity& entity);    // never falls from left to right, see Box::ToLine
Box CreateUnitMovementBox(const GameEntity& entity);  // the space that the unit's hitbox moved through

Line CreateMovementLineClampedToFloor(const GameEntity& entity);

// Returns the hitbox of a slope at its current position.
RightTriangularPrism CreateTriangularPrismHitbox(const GameEntity& entity);

}  // namespace MovementUtil

}  // namespace TallowSimCoreLib::Game
