#pragma once

#include <algorithm>
#include <cmath>

namespace Tallow {

// How fast a number counts up or down on the screen.
struct CounterTimingConfig {
    float AmountChangePerSecond = 0;
    float MaxTimeAllowed = 0;  // in seconds
};

namespace CounterTiming {

inline float DetermineCountTime(const CounterTimingConfig& config, float startValue, float endValue) {
    if (config.AmountChangePerSecond == 0) return config.MaxTimeAllowed;
    return std::min(std::abs(endValue - startValue) / config.AmountChangePerSecond, config.MaxTimeAllowed);
}

}  // namespace CounterTiming

}  // namespace Tallow
