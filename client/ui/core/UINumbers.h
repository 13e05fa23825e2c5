#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Conversions between the kinds of values that models and expressions hold. They don't depend on the device's
// language: the decimal separator is a point, and ParseNumber and ParseFloat ignore commas between digits.
namespace Tallow::UINumbers {

// Both return the nearest int32_t if the value is too large, and 0 for NaN. ToInt cuts off the fraction.
int32_t ToInt(double value);
int32_t FloorToInt(double value);

std::string ToText(float value);  // up to seven digits: "0.25", "1E+10", "Infinity", "NaN"
const char* ToText(bool value);   // "True" or "False"

// The number may have a sign, and blanks around it.
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<int32_t> ParseInt(std::string_view text);
std::optional<double> ParseNumber(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

std::string_view Trim(std::string_view text);

}  // namespace Tallow::UINumbers
