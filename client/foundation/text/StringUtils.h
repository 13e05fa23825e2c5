#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Larkhill::StringUtils {

// The pieces between any of the separators, without empty ones.
std::vector<std::string> Split(std::string_view text, std::string_view separators);

// A list as people write it: with commas, semicolons or spaces.
std::vector<std::string> CommaDelimitedToArray(std::string_view text);

// At most that many characters from its beginning.
std::string_view Truncate(std::string_view text, size_t maxLength);

// Without the blanks, tabs and line ends around it.
std::string_view Trim(std::string_view text);

std::string Repeat(std::string_view text, int count);

// Each run of those characters becomes the new text; runs at the ends just go.
std::string Replace(std::string_view text, std::string_view characters, std::string_view newText);

// Whether it reads as a number, with or without sign, point and exponent.
bool IsNumeric(std::string_view text);

}  // namespace Larkhill::StringUtils

namespace Tallow::StringExtensions {

// Whether they read the same, however their characters are put together.
bool EqualsWithInvariantCulture(std::string_view a, std::string_view b);

bool IsNullOrWhiteSpace(std::string_view text);

// Without what is marked up: "<b>", "</b>", "<#ff0000>". A heart "<3" and "a < b" are none.
std::string RemoveHTMLTags(std::string_view text);

// The characters between two indexes, in either order. Below 0, the larger counts from the end and the
// smaller is 0. Throws std::out_of_range for what ends outside the text.
std::string_view Slice(std::string_view text, int startIndex, int endIndex);

}  // namespace Tallow::StringExtensions
