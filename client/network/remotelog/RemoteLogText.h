#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Prepares lines for the remote log. Both functions take UTF-8.
namespace Tallow::RemoteLogText {

// Removes each "[…]" that has only letters, digits, blanks, "_", "." and ":", together with the blanks after
// it. Such prefixes come from the formatters, and the service has fields of its own for them.
std::string StripPrefixes(std::string_view line);

// Cuts a line that is longer than `maxBytes`, and appends how much was cut. Each UTF-16 unit counts as two
// bytes, because the remote log's service counts that way.
std::string Truncate(std::string line, int32_t maxBytes);

}  // namespace Tallow::RemoteLogText
