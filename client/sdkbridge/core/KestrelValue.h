#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "client/foundation/containers/LinkedHashMap.h"

// The values that the bridge takes and gives.
namespace Tallow {

// A text of which the SDK tells "none" from "empty".
struct OptionalText : std::optional<std::string> {
    using optional::optional;

    const char* c_str() const { return has_value() ? value().c_str() : nullptr; }
};

using KestrelTextMap = Larkhill::LinkedHashMap<std::string, std::string>;

struct KestrelValue;
using KestrelList = std::vector<KestrelValue>;
using KestrelDictionary = Larkhill::LinkedHashMap<std::string, KestrelValue>;

// Numbers and booleans that come from the SDK are texts. One of 64 bits can't go to it.
struct KestrelValue : std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string,
                                   KestrelList, KestrelDictionary> {
    using variant::variant;

    bool IsNull() const { return index() == 0; }
    const std::string* Text() const { return std::get_if<std::string>(this); }  // none if it is no text
};

}  // namespace Tallow
