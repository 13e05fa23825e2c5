#pragma once

#include <cstdint>

class BoardState;

namespace TallowSimCoreLib::Game {

class AbilityDatabase;
class UnitDatabase;

// What systems take for granted of the objects of a battle. A save that breaks a rule is refused at the
// start, not ticks later.
namespace SavedBoardCheck {

// Throws what is wrong, and with which object. Ids below `firstFreeId` are taken before any is restored.
void Check(const BoardState& board, const UnitDatabase& units, const AbilityDatabase& abilities,
           int32_t firstFreeId);

}  // namespace SavedBoardCheck

}  // namespace TallowSimCoreLib::Game
