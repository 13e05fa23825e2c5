#pragma once

#include "engine/math/Vector2.h"

namespace Engine {

// `x` and `y` are its left and its lower edge.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    static constexpr Rect FromCorners(Vector2 min, Vector2 max) {
        return {min.x, min.y, max.x - min.x, max.y - min.y};
    }

    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {x + width, y + height}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }

    // The left and lower edges belong to it, the others don't: of two that touch, one holds the point.
    constexpr bool Contains(Vector2 p) const {
        return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height;
    }
    constexpr bool Overlaps(const Rect& b) const {
        return x < b.x + b.width && b.x < x + width && y < b.y + b.height && b.y < y + height;
    }

    constexpr bool operator==(const Rect&) const = default;
};

}  // namespace Engine
