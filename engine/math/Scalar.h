#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine {

// True if the numbers differ only by rounding errors. Works for very large and very small numbers, too.
inline bool Approximately(float a, float b) {
    if (a == b) return true;  // also true for equal infinities
    constexpr float kLeast = 8 * std::numeric_limits<float>::denorm_min();
    return std::abs(a - b) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), kLeast);
}

// Goes from a to b as t goes from 0 to 1, slowly at both ends.
constexpr float SmoothStep(float a, float b, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return a + (b - a) * t * t * (3 - 2 * t);
}

// One step of a spring that brings a value to its target in about `smoothTime`, and never beyond it. The
// caller keeps `velocity` from step to step; a step of no time changes nothing.
inline float SmoothDamp(float current, float target, float& velocity, float smoothTime, float dt,
                        float maxSpeed = std::numeric_limits<float>::infinity()) {
    if (dt <= 0) return current;
    smoothTime = std::max(smoothTime, 1e-4f);
    float stiffness = 2 / smoothTime;
    float distance = std::clamp(current - target, -maxSpeed * smoothTime, maxSpeed * smoothTime);
    float drift = (velocity + stiffness * distance) * dt;
    float decay = std::exp(-stiffness * dt);
    float next = current - distance + (distance + drift) * decay;
    velocity = (velocity - stiffness * drift) * decay;
    if ((target - current) * (next - target) <= 0) return next;
    velocity = 0;
    return target;
}

}  // namespace Engine
