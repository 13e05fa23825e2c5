#include "sim/core/loadout/LoadoutDatabases.h"

#include <unordered_set>

namespace TallowSimCoreLib::Game {

const UnitInstance* PlayerLoadoutDatabase::FindUnit(UnitId id) const {
    const UnitInstance* last = nullptr;
    for (const UnitInstance& unit : _loadout->PlantLoadout())
        if (unit.UnitId() == id.IntValue) last = &unit;
    return last;
}

void PlayerLoadoutDatabase::CopyTo(PlantLoadoutData& loadout) const {
    std::unordered_set<int32_t> copied;
    for (const UnitInstance& unit : _loadout->PlantLoadout())
        if (copied.insert(unit.UnitId()).second)
            *loadout.MutablePlantLoadout()->Add() = *FindUnit(unit.UnitId());
}

}  // namespace TallowSimCoreLib::Game
