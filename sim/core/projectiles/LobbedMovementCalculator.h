#pragma once

#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// World units per tick.
struct LobbedMovementCalculations {
    Position Velocity, Acceleration;
};

// The arcs of lobbed shots and thrown units, in whole numbers: they come down a step after their time, and
// rise somewhat above their height.
namespace LobbedMovementCalculator {

LobbedMovementCalculations CalculateVelocityAndAcceleration(Position start, Position target,
                                                            int32_t timeInTicks, int32_t desiredHeight);

}  // namespace LobbedMovementCalculator

}  // namespace TallowSimCoreLib::Game
