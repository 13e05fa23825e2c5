#pragma once

#include <algorithm>
#include <cmath>

namespace Engine {
template <class T>
class FieldList;
}

namespace Tallow {

// How fast a number counts up or down on the screen.
struct CounterTimingConfig {
    float AmountChangePerSecond = 10;
    float MaxTimeAllowed = 5;  // in seconds

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AmountChangePerSecond", &T::AmountChangePerSecond)("MaxTimeAllowed", &T::MaxTimeAllowed);
    }
};

namespace CounterTiming {

inline float DetermineCountTime(const CounterTimingConfig& config, float startValue, float endValue) {
    if (config.AmountChangePerSecond == 0) return config.MaxTimeAllowed;
    return std::min(std::abs(endValue - startValue) / config.AmountChangePerSecond, config.MaxTimeAllowed);
}

}  // namespace CounterTiming

}  // namespace Tallow
