#pragma once

class UnitDefinition;

namespace TallowSimCoreLib::Game {

class GameEntity;

// Cells carry tags, and allow or deny units by theirs. Units change both while they stand there.
namespace GridCellTags {

// What the unit does to a cell when it comes, or undoes when it leaves.
void ChangeByUnit(GameEntity& cell, const GameEntity& unit, bool isAdded);

bool IsRestrictedFor(const GameEntity& cell, const UnitDefinition& unit);

}  // namespace GridCellTags

}  // namespace TallowSimCoreLib::Game
