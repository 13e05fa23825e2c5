#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Conversions between the kinds of values that models and expressions hold. They don't depend on the device's
// language: the decimal separator is a point, and ParseNumber and ParseFloat ignore commas between digits.
namespace Tallow::UINumbers {

// ToInt cuts off the fraction, and FloorToInt rounds down. If the value is too large, both functions return
// the nearest int32_t. For NaN they return 0.
int32_t ToInt(double value);
int32_t FloorToInt(double value);

std::string ToText(float value);  // up to seven digits: "0.25", "1E+10", "Infinity", "NaN"
const char* ToText(bool value);   // "True" or "False"

// These functions return the number that the text contains, or nullopt if the text is anything but a number.
// The number may have a sign, and blanks around it.
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<int32_t> ParseInt(std::string_view text);
std::optional<double> ParseNumber(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

std::string_view Trim(std::string_view text);

}  // namespace Tallow::UINumbers
