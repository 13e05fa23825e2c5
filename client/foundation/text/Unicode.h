#pragma once

#include <string>
#include <string_view>

// Functions for texts in UTF-8.
namespace Vantor::Text::Unicode {

// Appends the character, or U+FFFD if it is invalid, such as half a surrogate pair.
void Append(std::string& text, char32_t character);
// Replaces all bytes that are not valid UTF-8 by U+FFFD.
std::string Repair(std::string text);

// Returns the text in upper case. Some languages have their own rules for that. To apply them, pass the
// language as `locale`, such as "tr".
std::string ToUpper(std::string_view text, const char* locale = "");

}  // namespace Vantor::Text::Unicode
