#pragma once

#include <cstdint>
#include <string>

namespace Tallow {

// Sun with its hundredths as the player reads it: "2", or "2.5" in the manner of the language.
std::string FormatPercentRemainder(int32_t whole, int32_t remainder);

}  // namespace Tallow
