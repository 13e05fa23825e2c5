#pragma once

#include <algorithm>
#include <cstdint>

namespace TallowSimCoreLib::Game {

// The maximum number of units, suns or armor stacks that an effect can create for each of its targets. An
// absurd number would fill the memory. The checks of the data do not find all such numbers, because some come
// from a unit's table or from a save.
inline constexpr int32_t kMostAtOnce = 100;

// When there are this many units, abilities spawn no more units. Otherwise, units that spawn copies of
// themselves would multiply forever.
inline constexpr int32_t kMostUnits = 500;

// The largest allowed difference between the first and the last column of a unit, and between its first and
// last row. If a unit is larger, only its cells on the board and near the board count.
inline constexpr int32_t kWidestArea = 40;

constexpr int32_t LimitMultitude(int32_t count) { return std::clamp(count, 0, kMostAtOnce); }

}  // namespace TallowSimCoreLib::Game
