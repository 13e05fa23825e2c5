/*
 * Divides a byte count by 1024 until it is below 1024 or in TB: 1500 becomes 1.4648 and then
 * "1.46KB". Negative counts are scaled by their magnitude.
 */
#include "client/foundation/util/ByteFormattingUtility.h"

#include <fmt/format.h>

#include <cmath>

namespace Tallow {

std::string ByteFormattingUtility::FormatBytes(int64_t count) {
    static constexpr const char* kUnits[] = {"B", "KB", "MB", "GB", "TB"};
    auto value = static_cast<double>(count);
    size_t unit = 0;
    for (; std::abs(value) >= 1024 && unit + 1 < std::size(kUnits); ++unit)
        value /= 1024;
    return fmt::format("{}{}", std::round(value * 100) / 100, kUnits[unit]);
}

}  // namespace Tallow
