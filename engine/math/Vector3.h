#pragma once

#include "engine/math/Vector2.h"

namespace Engine {

// In the world x points to the right, y upwards, z away from the viewer.
struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    constexpr Vector2 XY() const { return {x, y}; }

    constexpr Vector3& operator+=(Vector3 b) { return *this = {x + b.x, y + b.y, z + b.z}; }
    constexpr Vector3& operator-=(Vector3 b) { return *this = {x - b.x, y - b.y, z - b.z}; }
    constexpr Vector3& operator*=(float k) { return *this = {x * k, y * k, z * k}; }
    constexpr Vector3& operator/=(float k) { return *this = {x / k, y / k, z / k}; }

    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    // Returns the same direction with length 1. A zero vector stays as it is.
    Vector3 Normalized() const;

    constexpr bool operator==(const Vector3&) const = default;
};

constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
constexpr Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
constexpr Vector3 operator/(Vector3 a, Vector3 b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }
constexpr Vector3 operator*(Vector3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
constexpr Vector3 operator*(float k, Vector3 a) { return a * k; }
constexpr Vector3 operator/(Vector3 a, float k) { return {a.x / k, a.y / k, a.z / k}; }

constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
inline float Distance(Vector3 a, Vector3 b) { return (b - a).Length(); }

inline Vector3 Vector3::Normalized() const {
    float length = Length();
    return length > 0 ? *this / length : Vector3{};
}

}  // namespace Engine
