/*
 * Offers arithmetic on pairs of doubles, mostly usable in constant expressions. Engine vectors
 * convert to it implicitly, but the way back loses precision and has to be written out.
 */
#pragma once

#include <fmt/format.h>

#include <string>

#include "engine/math/Vector2.h"

namespace Tallow {

// A vector of doubles, for positions in very long lists, where floats would make the items tremble.
struct DoubleVector2 {
    double x = 0, y = 0;

    constexpr DoubleVector2() = default;
    constexpr DoubleVector2(double x, double y) : x(x), y(y) {}
    constexpr DoubleVector2(Engine::Vector2 v) : x(v.x), y(v.y) {}
    explicit constexpr operator Engine::Vector2() const {
        return {static_cast<float>(x), static_cast<float>(y)};
    }

    // Only declared here, because the type is still incomplete inside its own body; the definition
    // follows below the struct.
    static const DoubleVector2 one;

    constexpr double SqrMagnitude() const { return x * x + y * y; }
    std::string ToString() const { return fmt::format("({}, {})", x, y); }

    constexpr DoubleVector2 operator-() const { return {-x, -y}; }
    friend constexpr DoubleVector2 operator+(DoubleVector2 a, DoubleVector2 b) {
        return {a.x + b.x, a.y + b.y};
    }
    friend constexpr DoubleVector2 operator-(DoubleVector2 a, DoubleVector2 b) {
        return {a.x - b.x, a.y - b.y};
    }
    // Multiplies each component by its counterpart, so this is no dot product: (2, 3) * (4, 5) is
    // (8, 15).
    friend constexpr DoubleVector2 operator*(DoubleVector2 a, DoubleVector2 b) {
        return {a.x * b.x, a.y * b.y};
    }
    friend constexpr DoubleVector2 operator/(DoubleVector2 a, DoubleVector2 b) {
        return {a.x / b.x, a.y / b.y};
    }
    friend constexpr DoubleVector2 operator*(DoubleVector2 a, double k) { return {a.x * k, a.y * k}; }
    friend constexpr DoubleVector2 operator*(double k, DoubleVector2 a) { return a * k; }
    friend constexpr DoubleVector2 operator/(DoubleVector2 a, double k) { return {a.x / k, a.y / k}; }

    // True if the distance is less than 0.00001.
    friend constexpr bool operator==(DoubleVector2 a, DoubleVector2 b) {
        // Compares squares to avoid a root: 1e-10 is 0.00001 squared. Equality doesn't carry over:
        // 0 equals 0.000008, which equals 0.000016, but 0 and 0.000016 differ.
        return (a - b).SqrMagnitude() < 1e-10;
    }
};

inline constexpr DoubleVector2 DoubleVector2::one{1, 1};

}  // namespace Tallow
