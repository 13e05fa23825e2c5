#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// What the remote log makes of a line. Both take UTF-8.
namespace Tallow::RemoteLogText {

// Without each "[…]" of letters, digits, blanks, "_", "." and ":", and the blanks behind it: the service has
// fields of its own for what the formatters write.
std::string StripPrefixes(std::string_view line);

// The service counts two bytes for each unit of UTF-16. A line that is too long says how much it has lost.
std::string Truncate(std::string line, int32_t maxBytes);

}  // namespace Tallow::RemoteLogText
