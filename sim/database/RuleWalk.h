#pragma once

#include "sim/database/DatabaseTables.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game {

// Holds the whole database against the field rules and leaves out what breaks one. Records that `tables`
// names all stay, but for dynamic wave templates.
void EnforceFieldRules(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

}  // namespace TallowSimCoreLib::Game
