#pragma once

#include <cstdint>
#include <string>

namespace Tallow::ByteFormattingUtility {

// Returns a text such as "1.46KB": in the largest unit that fits, with at most two decimals.
std::string FormatBytes(int64_t count);

}  // namespace Tallow::ByteFormattingUtility
