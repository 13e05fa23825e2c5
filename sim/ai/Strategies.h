#pragma once

#include <functional>

#include "sim/ai/GameStateSnapshot.h"
#include "sim/core/geometry/BoardUtil.h"

namespace TallowSimAi {

struct Planting {
    int32_t UnitId;
    Game::GridCell Cell;

    bool operator==(const Planting&) const = default;
};

using PlantingCheck = std::function<bool(const Planting&)>;  // true if the battle would accept the planting

struct Strategy {
    const char* Name;
    float (*Priority)(const GameStateSnapshot& board);
    std::optional<Planting> (*Action)(const GameStateSnapshot& board, const PlantingCheck& isValid);
};

// Returns the first strategy with the highest priority. The Action of the strategy may find nothing to plant.
const Strategy& ChooseStrategy(const GameStateSnapshot& board);

}  // namespace TallowSimAi
