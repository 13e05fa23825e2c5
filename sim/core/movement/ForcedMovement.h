#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// A unit that is thrown or shifted has the cells where it will land, from the start.
namespace LandingPlace {

void Reserve(GameContext& context, GameEntity& unit, Position destination);
// On arrival or before it: the unit takes the cells where it is now instead.
void Release(GameContext& context, GameEntity& unit);

}  // namespace LandingPlace

// Each does nothing to a unit that is not moved that way.
namespace ForcedUnitMovementStopper {

void StopAdjacentLaneMovement(GameContext& context, GameEntity& unit);
void StopBounce(GameContext& context, GameEntity& unit);
void StopKnockback(GameContext& context, GameEntity& unit);
void StopPullTowardLocation(GameContext& context, GameEntity& unit);

void StopKinematicMovement(GameContext& context, GameEntity& unit);  // all along the lane
void StopAllForcedMovement(GameContext& context, GameEntity& unit);

}  // namespace ForcedUnitMovementStopper

namespace ShiftPositionMovementStopper {

// When a bounce or a lane move is over. Destroys a unit that was shifted off the board, and a plant on cells
// that do not allow it: ask whether it is alive afterwards.
void StopAllShiftPositionMovement(GameContext& context, GameEntity& unit);

}  // namespace ShiftPositionMovementStopper

}  // namespace TallowSimCoreLib::Game
