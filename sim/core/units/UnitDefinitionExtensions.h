#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game::UnitDefinitionExtensions {

// Returns the value for this level from the unit's table with the name statKey. Levels beyond the table take
// its last value. Returns 0 if the unit has no such table.
int32_t GetStatValue(const UnitDefinition& unit, const std::string& statKey, int32_t level);

bool IsGridCellOccupier(const UnitDefinition& unit);

}  // namespace TallowSimCoreLib::Game::UnitDefinitionExtensions
