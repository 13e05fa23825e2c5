#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// The levels that a unit is made at.
struct UnitProgression {
    int32_t Level = 1, PlantFoodLevel = 1, PromotionLevel = 1;

    constexpr bool operator==(const UnitProgression&) const = default;

    std::string ToString() const {
        return std::to_string(Level) + "/" + std::to_string(PlantFoodLevel) + "/" +
               std::to_string(PromotionLevel);
    }
};

}  // namespace TallowSimCoreLib::Game
