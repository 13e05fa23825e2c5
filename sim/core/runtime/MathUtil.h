#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

// Calculates with int32_t. A product that does not fit into 32 bits wraps around, even if it is divided
// afterwards and the quotient would fit. Quotients are truncated.
namespace TallowSimCoreLib::Game::MathUtil {

// Divides in 64 bits, because the lowest int32_t divided by -1 does not fit into 32 bits and would crash.
// Here, the result wraps around.
constexpr int32_t Divide(int32_t numerator, int32_t denominator) {
    return static_cast<int32_t>(int64_t{numerator} / denominator);
}

constexpr int32_t FlooredDivision(int32_t numerator, int32_t denominator) {
    bool isRoundedUp = (numerator < 0) != (denominator < 0) && int64_t{numerator} % denominator != 0;
    return Divide(numerator, denominator) - isRoundedUp;
}

constexpr int32_t MultiplyByIntPercent(int32_t baseValue, int32_t multiplier) {
    return baseValue * multiplier / 100;
}

constexpr int32_t ZeroClampedMultiplyByIntPercent(int32_t baseValue, int32_t multiplier) {
    return multiplier < 1 ? 0 : MultiplyByIntPercent(baseValue, multiplier);
}

// `multiplier` is in thousandths of a percent: 100000 stands for 100 %.
constexpr int32_t MultiplyByIntPercentMille(int32_t baseValue, int32_t multiplier) {
    return baseValue * multiplier / 100000;
}

constexpr int64_t Square(int32_t number) { return int64_t{number} * number; }

constexpr int32_t GetPercent(int32_t current, int32_t max) {
    return max == 0 ? 0 : Divide(current * 100, max);
}

// Truncates a number to an int32_t. Returns the nearest int32_t if the number does not fit, and 0 for NaN.
constexpr int32_t Truncate(double number) {
    return number == number ? static_cast<int32_t>(std::clamp(number, -0x1p31, 0x1p31 - 1)) : 0;
}

// Formats thousandths of a percent for the text of events. The part after the point has no leading zeros, so
// 5050 becomes "5.50" and not "5.050".
inline std::string FormatAsPercent(int32_t percentMille) {
    return std::to_string(percentMille / 1000) + "." + std::to_string(percentMille % 1000);
}

}  // namespace TallowSimCoreLib::Game::MathUtil
