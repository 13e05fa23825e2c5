#pragma once

#include "sim/database/DatabaseTables.h"
#include "sim/database/DataFault.h"

namespace TallowSimCoreLib::Game {

// Checks the whole database against the field rules, and removes what breaks one. Never removes a record that
// `tables` can find, so `tables` stays valid.
void EnforceFieldRules(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults);

}  // namespace TallowSimCoreLib::Game
