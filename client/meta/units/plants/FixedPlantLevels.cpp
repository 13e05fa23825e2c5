#include "client/meta/units/plants/FixedPlantLevels.h"

#include <algorithm>

#include "client/meta/units/models/PlantModel.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "shared/meta/FixedPlantLevels.proto.h"

namespace Tallow {

bool FixedPlantLevelSet::AppliesToPlantId(int32_t plantId) const {
    return std::ranges::any_of(FixedPlantLevels,
                               [=](auto& entry) { return entry.AppliesToPlantId(plantId); });
}

void FixedPlantLevelSet::Consolidate(const FixedPlantLevelSet& other) {
    using Entry = FixedPlantLevel;
    for (const Entry& added : other.FixedPlantLevels) {
        const auto own = std::ranges::find(FixedPlantLevels, added.PlantId, &Entry::PlantId);
        if (own == FixedPlantLevels.end()) {
            FixedPlantLevels.push_back(added);
            continue;
        }
        for (auto level : {&Entry::PlantLevel, &Entry::TacobilityLevel, &Entry::PlantFoodLevel})
            if (added.*level) (*own).*level = added.*level;
    }
}

FixedPlantLevelSet FixedPlantLevelUtils::CreateFixedPlantLevelSet(
    std::span<const PlantLevelOverride> overrides) {
    FixedPlantLevelSet set;
    for (const PlantLevelOverride& record : overrides)
        set.FixedPlantLevels.push_back({record.PlantId(),
                                        record.OverridePlantLevel() ? record.PlantLevel() : 0,
                                        record.OverrideTacobilityLevel() ? record.TacobilityLevel() : 0,
                                        record.OverridePlantFoodLevel() ? record.PlantFoodLevel() : 0});
    return set;
}

FixedPlantLevelSet FixedPlantLevelUtils::ConsolidateFixedPlantLevels(
    std::span<const FixedPlantLevelSet> sets) {
    FixedPlantLevelSet all;
    for (const FixedPlantLevelSet& set : sets)
        all.Consolidate(set);
    return all;
}

void FixedPlantLevelUtils::TrySetLevelOverrides(const FixedPlantLevelSet& levels, PlantModel& card) {
    for (const FixedPlantLevel& entry : levels.FixedPlantLevels)
        if (entry.AppliesToPlantId(card.PlantId()))
            card.SetLevelOverrides(entry.PlantLevel, entry.TacobilityLevel, entry.PlantFoodLevel);
}

void FixedPlantLevelUtils::TrySetLevelOverrides(const FixedPlantLevelSet& levels, UnitInstance& unit) {
    for (const FixedPlantLevel& entry : levels.FixedPlantLevels) {
        if (!entry.AppliesToPlantId(unit.UnitId())) continue;
        if (entry.PlantLevel) unit.SetLevel(entry.PlantLevel);
        if (entry.TacobilityLevel) unit.SetPromotionLevel(entry.TacobilityLevel);
        if (entry.PlantFoodLevel) unit.SetPlantFoodLevel(entry.PlantFoodLevel);
    }
}

}  // namespace Tallow
