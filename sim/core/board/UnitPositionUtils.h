#pragma once

#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

class GameContext;
class GameEntity;

// Functions that change a unit's position. The unit needs a hitbox.
namespace UnitPositionUtils {

// AddPosition takes the position as that of the unit's bottom left cell. It puts a unit of several cells in
// the middle of its rows and, if the unit is a plant, also of its columns. AddNonCellAlignedPosition puts the
// unit exactly at the position. After either function, the caller must also add the unit to
// SpatialPartitions.
void AddPosition(GameEntity& entity, Position position);
void AddNonCellAlignedPosition(GameEntity& entity, Position position);
void RemovePosition(GameEntity& entity);

// Moves the unit to the position and updates its lanes. Does not change its PreviousPositionComponent.
void ChangePositionAndBoundaries(GameEntity& entity, Position position, GameContext& context);

// Moves a unit that is thrown, shifted or pushed. Updates its cells and raises SimObjectMoved, but does not
// change its lanes and its previous position.
void MoveTo(GameContext& context, GameEntity& unit, Position position);

}  // namespace UnitPositionUtils

}  // namespace TallowSimCoreLib::Game
