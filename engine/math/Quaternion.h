#pragma once

#include <algorithm>
#include <numbers>

#include "engine/math/Vector3.h"

namespace Engine {

constexpr float kRadiansPerDegree = std::numbers::pi_v<float> / 180;

// A rotation. Angles are degrees; a positive angle about x turns +z downwards.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    static Quaternion AngleAxis(float degrees, Vector3 axis);
    // Turns about z first, then about x, then about y.
    static Quaternion Euler(Vector3 degrees);
    // Turns +z to `forward`, and +y as near to `up` as possible.
    static Quaternion LookRotation(Vector3 forward, Vector3 up = {0, 1, 0});

    Vector3 EulerAngles() const;  // each from 0 to below 360
    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion Normalized() const;

    constexpr bool operator==(const Quaternion&) const = default;
};

// Rotates by b first, then by a.
constexpr Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
            a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

constexpr Vector3 operator*(Quaternion q, Vector3 v) {
    Vector3 axis{q.x, q.y, q.z};
    Vector3 t = 2 * Cross(axis, v);
    return v + q.w * t + Cross(axis, t);
}

constexpr float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

// Rotates from a to b the short way round, as t goes from 0 to 1.
inline Quaternion Slerp(Quaternion a, Quaternion b, float t) {
    float cosine = Dot(a, b);
    float sign = cosine < 0 ? -1 : 1;
    float angle = std::acos(std::min(cosine * sign, 1.0f));
    float ka = 1 - t, kb = t;
    if (angle > 0.001f) {
        ka = std::sin(ka * angle) / std::sin(angle);
        kb = std::sin(kb * angle) / std::sin(angle);
    }
    kb *= sign;
    return Quaternion{a.x * ka + b.x * kb, a.y * ka + b.y * kb, a.z * ka + b.z * kb, a.w * ka + b.w * kb}
        .Normalized();
}

inline Quaternion Quaternion::Normalized() const {
    float length = std::sqrt(Dot(*this, *this));
    return {x / length, y / length, z / length, w / length};
}

inline Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    float half = degrees * kRadiansPerDegree / 2;
    Vector3 v = axis.Normalized() * std::sin(half);
    return {v.x, v.y, v.z, std::cos(half)};
}

inline Quaternion Quaternion::Euler(Vector3 degrees) {
    return AngleAxis(degrees.y, {0, 1, 0}) * AngleAxis(degrees.x, {1, 0, 0}) *
           AngleAxis(degrees.z, {0, 0, 1});
}

inline Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    Vector3 direction = forward.Normalized();
    if (direction == Vector3{}) return {};
    float yaw = std::atan2(direction.x, direction.z) / kRadiansPerDegree;
    float pitch = std::atan2(-direction.y, std::hypot(direction.x, direction.z)) / kRadiansPerDegree;
    Quaternion level = Euler({pitch, yaw, 0});
    Vector3 wanted = level.Inverse() * up;
    return level * AngleAxis(std::atan2(-wanted.x, wanted.y) / kRadiansPerDegree, {0, 0, 1});
}

inline Vector3 Quaternion::EulerAngles() const {
    Vector3 forward = *this * Vector3{0, 0, 1};
    float pitch = std::atan2(-forward.y, std::hypot(forward.x, forward.z));
    float yaw, roll;
    if (std::abs(forward.y) < 0.999999f) {
        yaw = std::atan2(forward.x, forward.z);
        roll = std::atan2((*this * Vector3{1, 0, 0}).y, (*this * Vector3{0, 1, 0}).y);
    } else {  // straight up or down: yaw and roll turn about the same axis, so yaw takes it all
        Vector3 right = *this * Vector3{1, 0, 0};
        yaw = std::atan2(-right.z, right.x);
        roll = 0;
    }
    auto degrees = [](float radians) {
        float angle = radians / kRadiansPerDegree;
        angle = angle < 0 ? angle + 360 : angle;
        return angle < 360 ? angle : 0;
    };
    return {degrees(pitch), degrees(yaw), degrees(roll)};
}

}  // namespace Engine
