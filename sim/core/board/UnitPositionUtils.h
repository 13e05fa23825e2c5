#pragma once

#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

class GameContext;
class GameEntity;

// A unit's position, its previous one and the lanes that it covers, kept in step. The unit needs a hitbox.
namespace UnitPositionUtils {

// The first aligns the unit to the cells that it covers, which may move it to their middle. Whoever adds a
// position registers the unit with the lanes, too.
void AddPosition(GameEntity& entity, Position position);
void AddNonCellAlignedPosition(GameEntity& entity, Position position);
void RemovePosition(GameEntity& entity);

// Leaves the previous position alone.
void ChangePositionAndBoundaries(GameEntity& entity, Position position, GameContext& context);

// For a unit that is moved by others: takes its cells along and announces it. Its lanes and its previous
// position stay.
void MoveTo(GameContext& context, GameEntity& unit, Position position);

}  // namespace UnitPositionUtils

}  // namespace TallowSimCoreLib::Game
