#pragma once

#include "combat/schemas/shared/CombatDatabase.pb.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game::DatabaseCheck {

// Finds whatever would crash, hang or spoil a battle. False if no battle can be played with the database at
// all; otherwise what can't work has been left out of it.
bool Mend(CombatDatabase& database, DataFaults& faults);

}  // namespace TallowSimCoreLib::Game::DatabaseCheck
