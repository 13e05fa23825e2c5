#pragma once

#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// The velocity is in world units per tick. The acceleration is added to it in each tick.
struct LobbedMovementCalculations {
    Position Velocity, Acceleration;
};

// Calculates the arcs of lobbed projectiles and thrown units. The arcs are not exact: they end one tick after
// timeInTicks, and rise somewhat above desiredHeight.
namespace LobbedMovementCalculator {

LobbedMovementCalculations CalculateVelocityAndAcceleration(Position start, Position target,
                                                            int32_t timeInTicks, int32_t desiredHeight);

}  // namespace LobbedMovementCalculator

}  // namespace TallowSimCoreLib::Game
