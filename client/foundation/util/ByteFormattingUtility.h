#pragma once

#include <cstdint>
#include <string>

namespace Tallow::ByteFormattingUtility {

// As "1.46KB": in the largest unit of which there is one, with at most two decimals.
std::string FormatBytes(int64_t count);

}  // namespace Tallow::ByteFormattingUtility
