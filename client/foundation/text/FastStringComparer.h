#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

namespace Tallow {

// Hashes and compares texts byte by byte, whatever holds them.
struct FastStringComparer {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    bool operator()(std::string_view a, std::string_view b) const { return a == b; }
};

// Values by text. To find one takes any text: no std::string has to be made for it.
template <class Value>
using StringMap = std::unordered_map<std::string, Value, FastStringComparer, FastStringComparer>;

}  // namespace Tallow
