/*
 * Converts instance ids and memory sizes between numbers and short texts. Both size functions walk
 * the same unit table from the largest unit to the smallest.
 */
#include "client/debug/game/liveupdate/SpyUtility.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace VantorLiveUpdate::SpyUtility {

namespace {

// The order matters: "B" is also part of the other units, so it must be tried last.
constexpr std::pair<const char*, uint64_t> kUnits[] = {
    {"TB", 1 << 30}, {"MB", 1 << 20}, {"KB", 1 << 10}, {"B", 1}};

// Negates as unsigned, which is defined even for the smallest int64_t.
uint64_t Magnitude(int64_t number) { return number < 0 ? -uint64_t(number) : number; }

int64_t ParseId(const std::string& text, int base) {
    int64_t number;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::invalid_argument(text + " is no instance id");
    return number;
}

}  // namespace

std::string InstanceIdToString(int64_t id) {
    return id >= -1'000'000 ? std::to_string(id) : fmt::format("{:X}", Magnitude(id));
}

int64_t InstanceStringToId(const std::string& text) {
    // Tries hexadecimal first and accepts it only if the id gives the same text again. "F4241"
    // gives -1000001 and is accepted; "123" gives -291, whose text is "-291", so it is read as
    // decimal.
    if (!text.starts_with('-'))
        if (const int64_t id = -ParseId(text, 16); InstanceIdToString(id) == text) return id;
    return ParseId(text, 10);
}

std::string MemSizeToString(int64_t size) {
    const uint64_t bytes = Magnitude(size);
    if (bytes >= kUnits[0].second) return fmt::format("{:.2f}TB", float(bytes) / kUnits[0].second);
    for (const auto& [unit, factor] : kUnits)
        if (bytes >= factor) return std::to_string(bytes / factor) + unit;
    return "0B";
}

int32_t MemStringToSize(const std::string& text) {
    for (const auto& [unit, factor] : kUnits) {
        const size_t position = text.find(unit);
        if (position == text.npos || position == 0) continue;
        float number = 0;
        // If no number can be read, number stays 0 and so does the result.
        std::from_chars(text.data(), text.data() + position, number, std::chars_format::fixed);
        return number > 0 ? int32_t(std::min<double>(number * factor, INT32_MAX)) : 0;
    }
    return 0;
}

}  // namespace VantorLiveUpdate::SpyUtility
