/*
 * Converts between numbers and text, and cuts doubles down to int32_t. The parsers share
 * ParseWhole, which accepts a text only if the number fills all of it.
 */
#include "client/ui/core/UINumbers.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace Tallow::UINumbers {

namespace {

template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
    text = Trim(text);
    // from_chars doesn't accept a plus sign, so it is removed here. In "+-5" it stays, so that the
    // text is refused and not read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Refuses "12px", where parsing stops early, and numbers that don't fit the type, such as
    // 2147483648 for int32_t.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

}  // namespace

int32_t ToInt(double value) {
    // Casting NaN or a value out of range is undefined, so both are handled before the cast: 3e9
    // gives 2147483647.
    return std::isnan(value) ? 0 : static_cast<int32_t>(std::clamp<double>(value, INT32_MIN, INT32_MAX));
}

int32_t FloorToInt(double value) { return ToInt(std::floor(value)); }

std::string ToText(float value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    // The test for 0 also catches negative zero, which would print as "-0".
    return value == 0 ? "0" : fmt::format("{:.7G}", value);
}

const char* ToText(bool value) { return value ? "True" : "False"; }

std::optional<int64_t> ParseLong(std::string_view text) { return ParseWhole<int64_t>(text); }
std::optional<int32_t> ParseInt(std::string_view text) { return ParseWhole<int32_t>(text); }

std::optional<double> ParseNumber(std::string_view text) {
    std::string digits(Trim(text));
    // The allowed characters keep out "inf" and "nan", which from_chars would accept.
    if (digits.find_first_not_of("0123456789+-.,eE") != std::string::npos || digits.starts_with(','))
        return std::nullopt;
    std::erase(digits, ',');
    return ParseWhole<double>(digits);
}

std::optional<float> ParseFloat(std::string_view text) {
    std::optional<double> number = ParseNumber(text);
    if (!number || std::abs(*number) > std::numeric_limits<float>::max()) return std::nullopt;
    return static_cast<float>(*number);
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n";
    // For a text of blanks the search gives npos, which min turns into the size. Below, npos + 1
    // wraps to 0, so the result is empty.
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
    return text.substr(0, text.find_last_not_of(kBlanks) + 1);
}

}  // namespace Tallow::UINumbers
