#pragma once

#include <algorithm>

#include "engine/math/Rect.h"
#include "engine/math/Vector3.h"

// Functions for the engine's vectors and rectangles.
namespace Tallow {

namespace Vector3Extensions {

// Limits each part of `value` to the range from `min` to `max`. If `min` is above `max`, for example because
// a map is smaller than the view, a value below `min` becomes `min`, and any other value becomes `max`.
constexpr Engine::Vector3 ClampPiecewise(Engine::Vector3 value, Engine::Vector3 min, Engine::Vector3 max) {
    auto clamp = [](float part, float low, float high) { return part < low ? low : std::min(part, high); };
    return {clamp(value.x, min.x, max.x), clamp(value.y, min.y, max.y), clamp(value.z, min.z, max.z)};
}

// Returns the position on the ground, without the height.
constexpr Engine::Vector2 ToXZ(Engine::Vector3 v) { return {v.x, v.z}; }

}  // namespace Vector3Extensions

namespace RectExtensions {

// Returns a rectangle that is larger by the amount on each side, or smaller if the amount is negative.
constexpr Engine::Rect Expand(Engine::Rect r, float amount) {
    return {r.x - amount, r.y - amount, r.width + 2 * amount, r.height + 2 * amount};
}
constexpr Engine::Rect ExpandHorizontal(Engine::Rect r, float amount) {
    return {r.x - amount, r.y, r.width + 2 * amount, r.height};
}

// Returns the rectangle that touches the right side of `r`.
constexpr Engine::Rect NextHorizontal(Engine::Rect r, float width) {
    return {r.x + r.width, r.y, width, r.height};
}

// Returns the largest square in the middle of `r`.
constexpr Engine::Rect ToUniformLower(Engine::Rect r) {
    const float side = std::min(r.width, r.height);
    return {r.x + (r.width - side) / 2, r.y + (r.height - side) / 2, side, side};
}

}  // namespace RectExtensions

}  // namespace Tallow
