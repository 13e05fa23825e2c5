#pragma once

class UnitDefinition;

namespace TallowSimCoreLib::Game {

class GameEntity;

// A cell has tags, and lists of the unit tags that it allows or denies. A unit can change the tags and the
// lists of the cells on which it stands.
namespace GridCellTags {

// Changes the tags and the lists of a cell when the unit arrives there, or undoes these changes when the unit
// leaves.
void ChangeByUnit(GameEntity& cell, const GameEntity& unit, bool isAdded);

bool IsRestrictedFor(const GameEntity& cell, const UnitDefinition& unit);

}  // namespace GridCellTags

}  // namespace TallowSimCoreLib::Game
