#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Larkhill::MathUtils {

constexpr float TOLERANCE = 1e-6f;

inline bool Approximately(float a, float b) { return std::abs(a - b) < TOLERANCE; }

// The nearest that there is.
constexpr uint32_t SaturatedCastUint(int64_t value) {
    return static_cast<uint32_t>(std::clamp<int64_t>(value, 0, UINT32_MAX));
}

}  // namespace Larkhill::MathUtils
