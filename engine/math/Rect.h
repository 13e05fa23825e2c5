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
    constexpr Vector2 At(Vector2 part) const { return Min() + part * Size(); }  // `part` is from 0, 0 to 1, 1

    constexpr bool IsEmpty() const { return width <= 0 || height <= 0; }
    // Returns the part that both rectangles cover. It is empty if they don't overlap.
    constexpr Rect Intersection(const Rect& b) const {
        Vector2 min = Engine::Max(Min(), b.Min());
        return FromCorners(min, Engine::Max(min, Engine::Min(Max(), b.Max())));
    }

    // The left and the lower edge belong to the rectangle, the others don't. So if two rectangles touch, only
    // one contains a point on their common edge.
    constexpr bool Contains(Vector2 p) const {
        return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height;
    }
    constexpr bool Overlaps(const Rect& b) const {
        return x < b.x + b.width && b.x < x + width && y < b.y + b.height && b.y < y + height;
    }

    constexpr bool operator==(const Rect&) const = default;
};

}  // namespace Engine
