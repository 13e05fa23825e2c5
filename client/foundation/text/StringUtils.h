#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Larkhill::StringUtils {

// Splits the text at each character of `separators`, and leaves out empty pieces.
std::vector<std::string> Split(std::string_view text, std::string_view separators);

// Splits a list that a person has typed, at commas, semicolons and spaces.
std::vector<std::string> CommaDelimitedToArray(std::string_view text);

// Returns at most the first `maxLength` characters.
std::string_view Truncate(std::string_view text, size_t maxLength);

// Returns the text without the blanks, tabs and line ends around it.
std::string_view Trim(std::string_view text);

std::string Repeat(std::string_view text, int count);

// Replaces each run of `characters` by the new text. Runs at the beginning and at the end are removed.
std::string Replace(std::string_view text, std::string_view characters, std::string_view newText);

// True if the text is a number, with or without sign, point and exponent.
bool IsNumeric(std::string_view text);

}  // namespace Larkhill::StringUtils

namespace Tallow::StringExtensions {

// True if both texts read the same, even if an "é" is one character in one of them, and an "e" with a
// separate accent in the other.
bool EqualsWithInvariantCulture(std::string_view a, std::string_view b);

bool IsNullOrWhiteSpace(std::string_view text);

// Removes tags such as "<b>", "</b>" and "<#ff0000>". A heart "<3" and "a < b" are not tags.
std::string RemoveHTMLTags(std::string_view text);

// Returns the characters between two indexes, which may be in either order: for "hello", 1 and 3 give "el". A
// negative index counts as 0. But if both are negative, the larger one counts from the end of the text: -3
// and -1 give "hell". Throws std::out_of_range if the slice ends outside the text.
std::string_view Slice(std::string_view text, int startIndex, int endIndex);

}  // namespace Tallow::StringExtensions
