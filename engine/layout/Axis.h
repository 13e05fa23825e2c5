#pragma once

#include "engine/math/Vector2.h"

namespace Engine {

enum class Axis { Horizontal, Vertical };

constexpr Axis kAxes[] = {Axis::Horizontal, Axis::Vertical};

constexpr Axis Across(Axis axis) { return axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal; }

constexpr float Along(Vector2 vector, Axis axis) { return axis == Axis::Horizontal ? vector.x : vector.y; }

// Returns the vector, but with `value` on this axis.
constexpr Vector2 With(Vector2 vector, Axis axis, float value) {
    return axis == Axis::Horizontal ? Vector2{value, vector.y} : Vector2{vector.x, value};
}

}  // namespace Engine
