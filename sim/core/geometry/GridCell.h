#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// A cell of the board; rows are lanes.
struct GridCell {
    int32_t Row = 0, Column = 0;

    constexpr bool operator==(const GridCell&) const = default;

    std::string ToString() const { return "[" + std::to_string(Row) + "," + std::to_string(Column) + "]"; }

    static const GridCell Origin;
};

inline constexpr GridCell GridCell::Origin = {0, 0};

}  // namespace TallowSimCoreLib::Game
