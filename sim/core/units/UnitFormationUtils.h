#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// Functions that say where the members of a formation can stand. The children stand in a cross around their
// parent.
namespace UnitFormationUtils {

Position GetChildOffsetAt(Position spacing, int index);
bool IsInBounds(Position position);  // checks only the lane, so X can be beyond the board

// True if the unit is the parent of a formation with an empty slot in which a child could stand.
bool CanRepopulateFormation(const GameEntity& unit);

}  // namespace UnitFormationUtils

}  // namespace TallowSimCoreLib::Game
