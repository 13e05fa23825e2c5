#pragma once

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "sim/database/DataFault.h"

class GameSimDefinition;

namespace TallowSimCoreLib::Game::DatabaseCheck {

// Finds everything that would crash, hang or spoil a battle, and removes it from the database. If no battle
// can be played with the database at all, returns false and removes nothing.
bool Mend(CombatDatabase& database, DataFaults& faults);

// Finds missing data that the game needs outside of battles, and mistakes that a battle would pass over, such
// as a misspelt key, for which it reads 0. This is for authored data only. Nothing is removed because of such a
// gap: battles can be played in spite of it, and progress is stored by a level's position, so no level may be
// removed.
void FindGaps(const CombatDatabase& database, DataFaults& faults);

// Checks the records of one battle by the rules of Mend. Use this for a battle that comes from a file,
// because its records were never checked as part of a database.
DataFaults FindFaults(const GameSimDefinition& definition);

}  // namespace TallowSimCoreLib::Game::DatabaseCheck
