#pragma once

#include <algorithm>
#include <compare>
#include <concepts>
#include <cstdint>
#include <limits>
#include <stdexcept>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// A signed number with 32 bits before the point and 32 behind it. Results are the same on every machine.
// Products are rounded down. Quotients are rounded to nearest, and halves away from zero. A result that does
// not fit becomes the highest or lowest number.
struct FixedPoint {
    int64_t Raw = 0;  // the number times 2^32

    constexpr FixedPoint() = default;
    // Converts only from int32_t, because wider and floating-point numbers would silently lose digits.
    constexpr FixedPoint(std::same_as<int32_t> auto number) : Raw(int64_t{number} << 32) {}

    static constexpr FixedPoint FromRaw(int64_t raw) {
        FixedPoint number;
        number.Raw = raw;
        return number;
    }

    // Use this only for multipliers in the combat data. Truncates the number.
    static constexpr FixedPoint FromDouble(double number) {
        double raw = number * 0x1p32;
        if (raw > -0x1p63 && raw < 0x1p63) return FromRaw(static_cast<int64_t>(raw));
        return FromRaw(raw > 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min());
    }

    constexpr int32_t Floor() const { return static_cast<int32_t>(Raw >> 32); }

    // Rounds to the nearest whole number. Halves are rounded to the even one.
    constexpr int32_t Round() const {
        constexpr uint32_t kHalf = 1u << 31;
        int64_t floor = Raw >> 32;
        auto fraction = static_cast<uint32_t>(Raw);
        bool up = fraction > kHalf || (fraction == kHalf && floor % 2 != 0);
        return static_cast<int32_t>(std::min<int64_t>(floor + up, std::numeric_limits<int32_t>::max()));
    }

    constexpr auto operator<=>(const FixedPoint&) const = default;

    friend constexpr FixedPoint operator+(FixedPoint a, FixedPoint b) { return Bounded(Wide{a.Raw} + b.Raw); }
    friend constexpr FixedPoint operator-(FixedPoint a, FixedPoint b) { return Bounded(Wide{a.Raw} - b.Raw); }
    friend constexpr FixedPoint operator-(FixedPoint a) { return Bounded(-Wide{a.Raw}); }
    friend constexpr FixedPoint operator*(FixedPoint a, FixedPoint b) {
        return Bounded((Wide{a.Raw} * b.Raw) >> 32);
    }
    friend constexpr FixedPoint operator/(FixedPoint a, FixedPoint b) {
        if (b.Raw == 0) throw std::domain_error("Fixed-point division by zero");
        Wide dividend = Wide{a.Raw} << 32;
        Wide quotient = dividend / b.Raw;
        Wide twiceRest = (dividend % b.Raw) * 2;
        if (Magnitude(twiceRest) >= Magnitude(b.Raw)) quotient += (a.Raw < 0) == (b.Raw < 0) ? 1 : -1;
        return Bounded(quotient);
    }

    static const FixedPoint Pi;

  private:
    using Wide = __int128;

    static constexpr Wide Magnitude(Wide number) { return number < 0 ? -number : number; }
    static constexpr FixedPoint Bounded(Wide raw) {
        return FromRaw(static_cast<int64_t>(
            std::clamp<Wide>(raw, std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max())));
    }
};

// Pi rounded down to an even raw value, so that it can be halved exactly: Pi / 2 is a right angle.
inline constexpr FixedPoint FixedPoint::Pi = FromRaw(13493037704);

constexpr FixedPoint Abs(FixedPoint number) { return number < 0 ? -number : number; }

// Returns the square root, rounded down.
FixedPoint Sqrt(FixedPoint number);

struct SineCosine {
    FixedPoint Sine, Cosine;
};

// Angles are in radians. Sines and cosines of whole quarter turns are exactly 0, 1 and -1, and Atan2 gives
// exact quarter turns for directions along an axis: flights along a lane must not drift out of it.
SineCosine SinCos(FixedPoint angle);
FixedPoint Atan2(FixedPoint y, FixedPoint x);

}  // namespace TallowSimCoreLib::Game
