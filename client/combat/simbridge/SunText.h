#pragma once

#include <cstdint>
#include <string>

namespace Tallow {

// Returns an amount of sun as text, such as "2", or "2.5" as the language writes it. remainder: hundredths.
std::string FormatPercentRemainder(int32_t whole, int32_t remainder);

}  // namespace Tallow
