#pragma once

class UnitDefinition;

namespace TallowSimCoreLib::Game {

class GameEntity;

// A cell has tags, and lists of the unit tags that it allows or denies. A unit can change the tags and the
// lists of the cells on which it stands.
namespace GridCellTags {

// Applies the unit's changes to a cell when the unit arrives, or undoes them when it leaves.
void ChangeByUnit(GameEntity& cell, const GameEntity& unit, bool isAdded);

bool IsRestrictedFor(const GameEntity& cell, const UnitDefinition& unit);

}  // namespace GridCellTags

}  // namespace TallowSimCoreLib::Game
