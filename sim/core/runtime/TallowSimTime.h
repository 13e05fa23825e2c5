#pragma once

#include <cstdint>

#include "sim/core/runtime/FixedPoint.h"

// The simulation's clock: 30 ticks a second.
namespace TallowSimCoreLib::Game::TallowSimTime {

inline constexpr int32_t TickRateHertz = 30;
inline constexpr FixedPoint TickRatePerSec = TickRateHertz;
inline constexpr FixedPoint TickRatePerMs = TickRatePerSec / 1000;
inline constexpr FixedPoint TickIntervalMs = 1000 / TickRatePerSec;

// The duration of a tick in units of 100 ns. The number is rounded down, so thirty ticks are 10 units shorter
// than a second.
inline constexpr int64_t TickIntervalTimeSpan = 333'333;

constexpr int32_t ConvertMsToTicks(int32_t milliseconds) { return (TickRatePerMs * milliseconds).Round(); }
constexpr int32_t ConvertTicksToMs(int32_t ticks) { return (TickIntervalMs * ticks).Floor(); }

}  // namespace TallowSimCoreLib::Game::TallowSimTime
