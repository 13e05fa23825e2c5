#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Between the kinds of values that models and expressions hold. The same on every device: a point for
// fractions, commas between thousands.
namespace Tallow::UINumbers {

// Without its fraction; the nearest that there is if it is too large, and 0 for what is no number.
int32_t ToInt(double value);
int32_t FloorToInt(double value);

std::string ToText(float value);  // up to seven digits: "0.25", "1E+10", "Infinity", "NaN"
const char* ToText(bool value);   // "True" or "False"

// Blanks around it and a sign are allowed.
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<int32_t> ParseInt(std::string_view text);
std::optional<double> ParseNumber(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

std::string_view Trim(std::string_view text);

}  // namespace Tallow::UINumbers
