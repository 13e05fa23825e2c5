#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

namespace Tallow {

// Hashes and compares strings of any type, byte by byte.
struct FastStringComparer {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    bool operator()(std::string_view a, std::string_view b) const { return a == b; }
};

// A map with strings as keys. A lookup accepts any type of string, without creating a std::string.
template <class Value>
using StringMap = std::unordered_map<std::string, Value, FastStringComparer, FastStringComparer>;

}  // namespace Tallow
