#pragma once

#include <cstdint>

#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// A rectangle of cells, all bounds included: what a unit covers when it stands at the position.
struct UnitGridCellArea {
    int32_t Left = 0, Right = 0, Top = 0, Bottom = 0;
    Game::Position Position;
};

}  // namespace TallowSimCoreLib::Game
