#pragma once

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "sim/database/DataFault.h"

class GameSimDefinition;

namespace TallowSimCoreLib::Game::DatabaseCheck {

// Finds faults that would crash, hang or spoil a battle, and removes them from the database. If no battle can
// be played with the database at all, returns false and removes nothing.
bool Mend(CombatDatabase& database, DataFaults& faults);

// Finds gaps in authored data: missing data that the game needs outside of battles, and mistakes that battles
// tolerate. For example, battles read 0 for a misspelt key. Removes nothing, because battles can be played in
// spite of these gaps. Also, progress is stored by a level's position, so no level may be removed.
void FindGaps(const CombatDatabase& database, DataFaults& faults);

// Checks the records of one battle by the same rules as Mend, but removes nothing. Use this for a battle that
// comes from a file, because its records were never checked as part of a database.
DataFaults FindFaults(const GameSimDefinition& definition);

}  // namespace TallowSimCoreLib::Game::DatabaseCheck
