#pragma once

#include "sim/database/DatabaseTables.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game::EndlessLinks {

// Finds units that would create each other again and again when one of them is created, and removes the
// attribute or ability that causes this.
void CutUnits(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

// Finds template groups that include each other, and removes the id that closes the circle.
void CutTemplateGroups(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

}  // namespace TallowSimCoreLib::Game::EndlessLinks
