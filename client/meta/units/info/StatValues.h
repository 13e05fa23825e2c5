#pragma once

#include <string>

namespace Tallow {

class IUnitInfo;

// The value of a stat. Min and Max are the same except for the numbers of spawned units and the cooldown of
// an ability.
struct StatValues {
    StatValues(float value) : Min(value), Max(value) {}
    StatValues(float min, float max) : Min(min), Max(max) {}

    // Rounds to tenths, and halves to the even tenth: 0.25 becomes 0.2, and 0.75 becomes 0.8.
    StatValues Round() const;

    float Min, Max;
};

// Calculates a stat from the unit's tables, by the rule for its alias. Times are in seconds, distances in
// cells.
StatValues GetNumberValueForLevel(const std::string& statAlias, const IUnitInfo& unit, int32_t level);

}  // namespace Tallow
