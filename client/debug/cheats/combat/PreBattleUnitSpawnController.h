#pragma once

#include <cstdint>
#include <vector>

#include "client/foundation/injection/Object.h"

namespace Tallow {

// The units that a developer has chosen for all battles. Each battle loads these units, and spawns them
// before it begins.
struct PreBattleUnitSpawnController final : Larkhill::Object {
    int32_t SpawnCount = 1;  // how often each of the units is spawned
    std::vector<int32_t> UnitIds;
};

}  // namespace Tallow
