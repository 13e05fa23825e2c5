#pragma once

#include "sim/database/DatabaseTables.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game {

// Checks the whole database against the field rules, and removes the values and nested messages that break
// one. Keeps all records to which `tables` refers, so `tables` stays valid.
void EnforceFieldRules(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

}  // namespace TallowSimCoreLib::Game
