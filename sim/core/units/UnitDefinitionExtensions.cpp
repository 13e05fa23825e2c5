#include "sim/core/units/UnitDefinitionExtensions.h"

#include <algorithm>

#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace TallowSimCoreLib::Game {

int32_t UnitDefinitionExtensions::GetStatValue(const UnitDefinition& unit, const std::string& statKey,
                                               int32_t level) {
    const auto table = unit.CustomData().find(statKey);
    if (table == unit.CustomData().end() || table->second.Values().empty()) return 0;

    const auto& values = table->second.Values();
    return values[std::clamp(level, 1, values.size()) - 1];
}

bool UnitDefinitionExtensions::IsGridCellOccupier(const UnitDefinition& unit) {
    return unit.Type() == UNIT_TYPE_OBSTACLE ? unit.UnitProperties().Obstacle().OccupiesCell()
                                             : unit.Faction() == PLANTS;
}

}  // namespace TallowSimCoreLib::Game
