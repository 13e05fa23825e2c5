#pragma once

#include <cstdint>
#include <span>
#include <vector>

class PlantLevelOverride;
class UnitInstance;

namespace Tallow {

class PlantModel;

// Levels that content gives to a plant in place of the player's own levels. A level of 0 replaces nothing.
struct FixedPlantLevel {
    int32_t PlantId = 0;  // 0 is every plant
    int32_t PlantLevel = 0, TacobilityLevel = 0, PlantFoodLevel = 0;

    bool operator==(const FixedPlantLevel&) const = default;
    bool AppliesToPlantId(int32_t plantId) const {
        return (PlantId == 0 || PlantId == plantId) && (PlantLevel || TacobilityLevel || PlantFoodLevel);
    }
};

// A list of FixedPlantLevels, which replace the player's own levels. They are applied in the order of the
// list.
struct FixedPlantLevelSet {
    std::vector<FixedPlantLevel> FixedPlantLevels;

    bool AppliesToPlantId(int32_t plantId) const;
    // Adds the entries of `other` to this set. If this set already has an entry for a plant, the levels in
    // `other` replace its levels.
    void Consolidate(const FixedPlantLevelSet& other);
};

namespace FixedPlantLevelUtils {

FixedPlantLevelSet CreateFixedPlantLevelSet(std::span<const PlantLevelOverride> overrides);
FixedPlantLevelSet ConsolidateFixedPlantLevels(std::span<const FixedPlantLevelSet> sets);
void TrySetLevelOverrides(const FixedPlantLevelSet& levels, PlantModel& card);
void TrySetLevelOverrides(const FixedPlantLevelSet& levels, UnitInstance& unit);

}  // namespace FixedPlantLevelUtils

}  // namespace Tallow
