#pragma once

#include "combat/schemas/shared/CommonDataStructures.pb.h"
#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game::OrientationUtils {

// What is ahead of a unit is on its left if it faces left. Without a facing, ahead is right.
constexpr int32_t GetValueRelativeToOrientation(DirectionType orientation, int32_t value) {
    return orientation == DIRECTION_TYPE_LEFT ? -value : value;
}

}  // namespace TallowSimCoreLib::Game::OrientationUtils
