#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// As soon as a unit is thrown or shifted, it occupies the cells where it will land instead of those where it
// is.
namespace LandingPlace {

void Reserve(GameContext& context, GameEntity& unit, Position destination);
// Ends the reservation: the unit occupies the cells where it is now, unless it is pushed or stored. Called
// when the unit has landed, or when its movement is interrupted.
void Release(GameContext& context, GameEntity& unit);

}  // namespace LandingPlace

// Functions that end forced movements. Each function does nothing if the unit does not make this kind of
// movement.
namespace ForcedUnitMovementStopper {

void StopAdjacentLaneMovement(GameContext& context, GameEntity& unit);
void StopBounce(GameContext& context, GameEntity& unit);
void StopKnockback(GameContext& context, GameEntity& unit);
void StopPullTowardLocation(GameContext& context, GameEntity& unit);

void StopKinematicMovement(GameContext& context, GameEntity& unit);  // ends a bounce, a knockback or a pull
void StopAllForcedMovement(GameContext& context, GameEntity& unit);

}  // namespace ForcedUnitMovementStopper

namespace ShiftPositionMovementStopper {

// Ends the shift of a unit. Call this when a bounce or a lane change is over. Destroys a unit that was
// shifted off the board, and a plant on cells that do not allow it, so check IsAlive afterwards.
void StopAllShiftPositionMovement(GameContext& context, GameEntity& unit);

}  // namespace ShiftPositionMovementStopper

}  // namespace TallowSimCoreLib::Game
