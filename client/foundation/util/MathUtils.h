#pragma once

#include <algorithm>
#include <bit>
#include <cmath>
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace Larkhill::MathUtils {

constexpr float TOLERANCE = 1e-6f;

inline bool Approximately(float a, float b) { return std::abs(a - b) < TOLERANCE; }

// Returns the value, or the nearest uint32_t if the value is out of range.
constexpr uint32_t SaturatedCastUint(int64_t value) {
    return static_cast<uint32_t>(std::clamp<int64_t>(value, 0, UINT32_MAX));
}

// Returns `base` to the power of `exponent`. An overflow wraps around.
constexpr uint32_t IntPow(uint32_t base, uint8_t exponent) {
    uint32_t result = 1;
    for (; exponent != 0; exponent >>= 1, base *= base)
        if (exponent & 1) result *= base;
    return result;
}
constexpr int32_t IntPow(int32_t base, uint8_t exponent) {
    return static_cast<int32_t>(IntPow(static_cast<uint32_t>(base), exponent));
}

// Counts the bits that are set in the absolute value, and one more for a minus sign: -3 has three bits.
constexpr int CountSetBits(int32_t number) {
    const auto bits = static_cast<uint32_t>(number);
    return number < 0 ? 1 + std::popcount((0 - bits) & INT32_MAX) : std::popcount(bits);
}

// An exact number with up to nine digits after the point: 12.34 is {1234, 2}.
struct Decimal {
    int64_t Units = 0;
    int Scale = 0;

    // Compares by value: 1.0, which is {10, 1}, equals 1, which is {1, 0}.
    std::weak_ordering operator<=>(const Decimal& other) const;
    bool operator==(const Decimal& other) const { return *this <=> other == 0; }
    std::string ToString() const;
};

bool Approximately(Decimal a, Decimal b);
// If min is not below max, this logs an error and returns the value unchanged.
Decimal Clamp(Decimal value, Decimal min, Decimal max);

int32_t GetDecimalScaleModifier(int scale);  // 10 to the power of `scale`; throws outside 0 to 9
// Returns the value in units of 1/10^scale: 1.239 with the scale 2 is 123, because further digits are cut
// off. Throws if the result is too large.
int64_t UnscaledValue(Decimal value, int scale);
// The opposite of UnscaledValue: 120 with the scale 2 is 1.2. The result has no zeros at its end.
Decimal ScaledValue(int64_t unscaledValue, int scale);

uint64_t SafeConvertUlong(std::string_view text, uint64_t fallback = 0);

}  // namespace Larkhill::MathUtils
