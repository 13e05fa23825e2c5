#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game::OrientationUtils {

// Converts a distance ahead of a unit to a distance along X, which is negative if the unit faces left. A unit
// without an orientation counts as facing right.
constexpr int32_t GetValueRelativeToOrientation(DirectionType orientation, int32_t value) {
    return orientation == DIRECTION_TYPE_LEFT ? -value : value;
}

// Returns the direction in which a unit of this kind faces when it is spawned.
inline DirectionType GetDefaultOrientation(const UnitDefinition& unit) {
    const UnitPropertiesDefinition& properties = unit.UnitProperties();
    if (properties.HasPlant()) return DIRECTION_TYPE_RIGHT;
    if (properties.HasZombie()) return DIRECTION_TYPE_LEFT;
    return properties.Obstacle().Orientation();
}

}  // namespace TallowSimCoreLib::Game::OrientationUtils
