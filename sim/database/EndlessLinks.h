#pragma once

#include "sim/database/DatabaseTables.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game::EndlessLinks {

// Units whose attributes create units that create the first one again.
void CutUnits(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

// Template groups that include each other.
void CutTemplateGroups(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

}  // namespace TallowSimCoreLib::Game::EndlessLinks
