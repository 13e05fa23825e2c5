#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// The children of a formation stand in a cross around their parent.
namespace UnitFormationUtils {

Position GetChildOffsetAt(Position spacing, int index);
bool IsInBounds(Position position);  // in a lane; left and right of the board will do

// Whether it is a parent with an empty place that a child could stand on.
bool CanRepopulateFormation(const GameEntity& unit);

}  // namespace UnitFormationUtils

}  // namespace TallowSimCoreLib::Game
