#pragma once

#include <algorithm>
#include <cstdint>

namespace TallowSimCoreLib::Game {

// Of units, suns or stacks of armour that one effect makes. The number may come from a unit's table or from a
// save, where no check of the data sees it, and an absurd one would fill the memory.
inline constexpr int32_t kMostAtOnce = 100;

// With so many units on the board, units bring no others: those that bring their like would double for ever.
inline constexpr int32_t kMostUnits = 500;

// In cells. Of a wider hitbox, only what lies around the board counts.
inline constexpr int32_t kWidestArea = 40;

constexpr int32_t LimitMultitude(int32_t count) { return std::clamp(count, 0, kMostAtOnce); }

}  // namespace TallowSimCoreLib::Game
