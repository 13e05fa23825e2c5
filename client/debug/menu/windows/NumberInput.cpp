#include "client/debug/menu/windows/NumberInput.h"

#include <algorithm>
#include <cfloat>
#include <charconv>
#include <cmath>

namespace Brindle::DebugMenu::NumberInput {

namespace {

template <class Number>
Number ParseWhole(std::string_view text, Number fallback) {
    Number number;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end() ? number : fallback;
}

int32_t Floored(double bound) { return int32_t(std::clamp<double>(std::floor(bound), INT32_MIN, INT32_MAX)); }

}  // namespace

int32_t MinOf(const DebugMenuCommandOptions& options) { return Floored(options.Min.value_or(INT32_MIN)); }

int32_t MaxOf(const DebugMenuCommandOptions& options) {
    return std::max(MinOf(options), Floored(options.Max.value_or(INT32_MAX)));
}

int32_t ReadInt(std::string text, int32_t value, const DebugMenuCommand& command) {
    const int32_t min = MinOf(command.Options);
    std::erase_if(text, [](char letter) { return letter != '-' && (letter < '0' || letter > '9'); });
    if (text.empty())
        value = min == INT32_MIN ? std::get<int32_t>(*command.InitialValue()) : min;
    else
        value = ParseWhole(text, value);
    return std::clamp(value, min, MaxOf(command.Options));
}

bool IsFloatText(std::string_view text) {
    if (text.starts_with('+') || text.starts_with('-')) text.remove_prefix(1);
    return text.find_first_not_of("0123456789.") == text.npos && std::ranges::count(text, '.') <= 1;
}

float ReadFloat(std::string_view text, float value, const DebugMenuCommandOptions& options) {
    if (text.empty()) return 0;
    if (text.starts_with('+')) text.remove_prefix(1);
    return std::min<float>(std::max<float>(ParseWhole(text, value), options.Min.value_or(-FLT_MAX)),
                           options.Max.value_or(FLT_MAX));
}

}  // namespace Brindle::DebugMenu::NumberInput
