#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// The levels that a unit has when it is created.
struct UnitProgression {
    int32_t Level = 1, PlantFoodLevel = 1, PromotionLevel = 1;

    // Sets all three levels to the same value.
    static constexpr UnitProgression FromLevel(int32_t level) { return {level, level, level}; }

    // Reads the levels from a message that contains them: a unit's component, a spawn action, or an entry of
    // a loadout.
    template <class Message>
    static UnitProgression FromMessage(const Message& levels) {
        if constexpr (requires { levels.UnitLevel(); })
            return {levels.UnitLevel(), levels.PlantFoodLevel(), levels.PromotionLevel()};
        else
            return {levels.Level(), levels.PlantFoodLevel(), levels.PromotionLevel()};
    }

    constexpr bool operator==(const UnitProgression&) const = default;

    std::string ToString() const {
        return std::to_string(Level) + "/" + std::to_string(PlantFoodLevel) + "/" +
               std::to_string(PromotionLevel);
    }

    static const UnitProgression Default;  // for units that have no levels of their own
};

inline constexpr UnitProgression UnitProgression::Default = {};

}  // namespace TallowSimCoreLib::Game
