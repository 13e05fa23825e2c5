#pragma once

#include "engine/math/Vector3.h"

namespace Engine {

// A point in homogeneous coordinates, for projections, or four values for a shader.
struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;

    constexpr Vector3 XYZ() const { return {x, y, z}; }

    constexpr bool operator==(const Vector4&) const = default;
};

constexpr Vector4 operator+(Vector4 a, Vector4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
constexpr Vector4 operator-(Vector4 a, Vector4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
constexpr Vector4 operator*(Vector4 a, float k) { return {a.x * k, a.y * k, a.z * k, a.w * k}; }

constexpr Vector4 Lerp(Vector4 a, Vector4 b, float t) { return a + (b - a) * t; }

}  // namespace Engine
