#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game::UnitDefinitionExtensions {

// From the unit's table of that name; levels beyond it take its last value. 0 without a table.
int32_t GetStatValue(const UnitDefinition& unit, const std::string& statKey, int32_t level);

bool IsGridCellOccupier(const UnitDefinition& unit);

}  // namespace TallowSimCoreLib::Game::UnitDefinitionExtensions
