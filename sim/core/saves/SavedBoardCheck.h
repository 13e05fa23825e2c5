#pragma once

#include <cstdint>

class BoardState;

namespace TallowSimCoreLib::Game {

class AbilityDatabase;
class UnitDatabase;

// Checks the objects of a saved battle at the start, so that a damaged save is refused there and does not
// cause errors some ticks later.
namespace SavedBoardCheck {

// Checks all objects of the board. If something is wrong, throws an error that names the problem. Ids below
// `firstFreeId` belong to objects that every start creates.
void Check(const BoardState& board, const UnitDatabase& units, const AbilityDatabase& abilities,
           int32_t firstFreeId);

}  // namespace SavedBoardCheck

}  // namespace TallowSimCoreLib::Game
