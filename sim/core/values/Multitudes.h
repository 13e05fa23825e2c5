#pragma once

#include <algorithm>
#include <cstdint>

namespace TallowSimCoreLib::Game {

// The maximum number of units, suns or armor stacks that one effect can create. The number can come from a
// unit's table or from a save, which the checks of the data do not cover, and an absurd one would fill the
// memory.
inline constexpr int32_t kMostAtOnce = 100;

// When there are this many units, abilities spawn no more units. Otherwise, units that spawn copies of
// themselves would multiply forever.
inline constexpr int32_t kMostUnits = 500;

// The maximum width and depth of the area that a unit covers, in cells. Of a larger area, only the part near
// the board counts.
inline constexpr int32_t kWidestArea = 40;

constexpr int32_t LimitMultitude(int32_t count) { return std::clamp(count, 0, kMostAtOnce); }

}  // namespace TallowSimCoreLib::Game
