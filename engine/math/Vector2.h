#pragma once

#include <cmath>

namespace Engine {

struct Vector2 {
    float x = 0, y = 0;

    constexpr Vector2& operator+=(Vector2 b) { return *this = {x + b.x, y + b.y}; }
    constexpr Vector2& operator-=(Vector2 b) { return *this = {x - b.x, y - b.y}; }
    constexpr Vector2& operator*=(float k) { return *this = {x * k, y * k}; }
    constexpr Vector2& operator/=(float k) { return *this = {x / k, y / k}; }

    float Length() const { return std::sqrt(x * x + y * y); }
    // Returns the same direction with length 1. A zero vector stays as it is.
    Vector2 Normalized() const;

    constexpr bool operator==(const Vector2&) const = default;
};

constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
constexpr Vector2 operator/(Vector2 a, Vector2 b) { return {a.x / b.x, a.y / b.y}; }
constexpr Vector2 operator*(Vector2 a, float k) { return {a.x * k, a.y * k}; }
constexpr Vector2 operator*(float k, Vector2 a) { return a * k; }
constexpr Vector2 operator/(Vector2 a, float k) { return {a.x / k, a.y / k}; }

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }
constexpr Vector2 Min(Vector2 a, Vector2 b) { return {a.x < b.x ? a.x : b.x, a.y < b.y ? a.y : b.y}; }
constexpr Vector2 Max(Vector2 a, Vector2 b) { return {a.x > b.x ? a.x : b.x, a.y > b.y ? a.y : b.y}; }
inline float Distance(Vector2 a, Vector2 b) { return (b - a).Length(); }

inline Vector2 Vector2::Normalized() const {
    float length = Length();
    return length > 0 ? *this / length : Vector2{};
}

}  // namespace Engine
