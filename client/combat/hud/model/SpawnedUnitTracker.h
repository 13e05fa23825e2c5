#pragma once

#include <set>

#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

// The kinds of plants and zombies that have appeared in a battle, by their unit ids.
struct SpawnedUnitTracker {
    void AddUnit(Faction faction, int32_t unitId) {
        if (faction == PLANTS) SpawnedPlants.insert(unitId);
        if (faction == ZOMBIES) SpawnedZombies.insert(unitId);
    }
    void ResetSpawnedZombiesAfterZombiePreview() { SpawnedZombies.clear(); }
    void Clear() { *this = {}; }

    std::set<int32_t> SpawnedPlants, SpawnedZombies;
};

}  // namespace Tallow
