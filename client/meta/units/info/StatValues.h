#pragma once

#include <string>

namespace Tallow {

class IUnitInfo;

// The value of a stat. Min and Max are the same except for the numbers of spawned units and the cooldown of
// an ability.
struct StatValues {
    StatValues(float value) : Min(value), Max(value) {}
    StatValues(float min, float max) : Min(min), Max(max) {}

    StatValues Round() const;  // to tenths; half a tenth goes to the even tenth

    float Min, Max;
};

// Calculates a stat from the unit's tables, by the rule for its alias. Times are in seconds, distances in
// cells.
StatValues GetNumberValueForLevel(const std::string& statAlias, const IUnitInfo& unit, int32_t level);

}  // namespace Tallow
