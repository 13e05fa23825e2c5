#pragma once

#include <cstdint>
#include <vector>

#include "client/foundation/injection/Object.h"

namespace Tallow {

// The units that each battle loads, and spawns before it begins.
struct PreBattleUnitSpawnController final : Larkhill::Object {
    int32_t SpawnCount = 1;  // per unit
    std::vector<int32_t> UnitIds;
};

}  // namespace Tallow
