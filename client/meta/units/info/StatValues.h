#pragma once

#include <string>

namespace Tallow {

class IUnitInfo;

// The number of a stat. Only counts of what is spawned and an ability's cooldown have two that differ.
struct StatValues {
    StatValues(float value) : Min(value), Max(value) {}
    StatValues(float min, float max) : Min(min), Max(max) {}

    StatValues Round() const;  // to tenths; of two, the even one

    float Min, Max;
};

// By the rule of the alias, from the unit's tables: times in seconds, distances in cells.
StatValues GetNumberValueForLevel(const std::string& statAlias, const IUnitInfo& unit, int32_t level);

}  // namespace Tallow
