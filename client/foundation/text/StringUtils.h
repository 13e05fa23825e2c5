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

}  // namespace Larkhill::StringUtils

namespace Tallow::StringExtensions {

// Whether they read the same, however their characters are put together.
bool EqualsWithInvariantCulture(std::string_view a, std::string_view b);

bool IsNullOrWhiteSpace(std::string_view text);

// Without all that stands from a "<" to the next ">", or to the end.
std::string RemoveHTMLTags(std::string_view text);

}  // namespace Tallow::StringExtensions
