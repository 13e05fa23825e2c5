#pragma once

#include <string>
#include <string_view>

// All text is UTF-8.
namespace Vantor::Text::Unicode {

// U+FFFD stands for what is no character, such as half a surrogate pair.
void Append(std::string& text, char32_t character);
// The text with U+FFFD in place of what is no UTF-8.
std::string Repair(std::string text);

// By the rules of a language, such as "tr", or of none.
std::string ToUpper(std::string_view text, const char* locale = "");

}  // namespace Vantor::Text::Unicode
