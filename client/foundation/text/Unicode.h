#pragma once

#include <string>
#include <string_view>

// All text is UTF-8.
namespace Vantor::Text::Unicode {

// Appends the character, or U+FFFD if it is invalid, such as half a surrogate pair.
void Append(std::string& text, char32_t character);
// Replaces all bytes that are not valid UTF-8 by U+FFFD.
std::string Repair(std::string text);

// Some languages have rules of their own: pass the language, such as "tr", to apply them.
std::string ToUpper(std::string_view text, const char* locale = "");

}  // namespace Vantor::Text::Unicode
