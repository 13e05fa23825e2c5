#pragma once

#include <charconv>
#include <string>

namespace Tallow {

// Writes a price for servers and stored files: with at most seven digits, and with a decimal point in every
// language.
inline std::string PriceText(float value) {
    char text[24];
    return {text, std::to_chars(text, std::end(text), value, std::chars_format::general, 7).ptr};
}

}  // namespace Tallow
