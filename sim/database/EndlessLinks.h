#pragma once

#include "sim/database/DatabaseTables.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game::EndlessLinks {

// Units that are created with others that are created with the first one again.
void CutUnits(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

// Template groups that include each other.
void CutTemplateGroups(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

}  // namespace TallowSimCoreLib::Game::EndlessLinks
