#pragma once

class UnitDefinition;

namespace TallowSimCoreLib::Game {

class GameEntity;

// Cells have tags. They can also allow or deny units with certain tags. Units can change both for the cells
// on which they stand.
namespace GridCellTags {

// Applies the unit's changes to a cell when the unit arrives, or undoes them when it leaves.
void ChangeByUnit(GameEntity& cell, const GameEntity& unit, bool isAdded);

bool IsRestrictedFor(const GameEntity& cell, const UnitDefinition& unit);

}  // namespace GridCellTags

}  // namespace TallowSimCoreLib::Game
