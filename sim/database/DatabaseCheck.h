#pragma once

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "sim/database/DataFault.h"

class GameSimDefinition;

namespace TallowSimCoreLib::Game::DatabaseCheck {

// Finds whatever would crash, hang or spoil a battle. False if no battle can be played with the database at
// all; otherwise what can't work has been left out of it.
bool Mend(CombatDatabase& database, DataFaults& faults);

// What the game needs beyond its battles. Authors have to give it; of loaded data nothing is left out for it,
// since a battle is played without, and progress is stored by a level's place.
void FindGaps(const CombatDatabase& database, DataFaults& faults);

// The rules of Mend, for the records of one battle that come from a file and not from a database.
DataFaults FindFaults(const GameSimDefinition& definition);

}  // namespace TallowSimCoreLib::Game::DatabaseCheck
