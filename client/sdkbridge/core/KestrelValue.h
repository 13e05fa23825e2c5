#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "client/foundation/containers/LinkedHashMap.h"

// The types of the values that the bridge accepts and returns.
namespace Tallow {

// A text that may be missing, which to the SDK is not the same as an empty text.
struct OptionalText : std::optional<std::string> {
    using optional::optional;

    const char* c_str() const { return has_value() ? value().c_str() : nullptr; }
};

using KestrelTextMap = Larkhill::LinkedHashMap<std::string, std::string>;

struct KestrelValue;
using KestrelList = std::vector<KestrelValue>;
using KestrelDictionary = Larkhill::LinkedHashMap<std::string, KestrelValue>;

// A value that is exchanged with the SDK. The SDK returns numbers and booleans as texts. A 64-bit integer
// can't be sent to the SDK: ConvertObjectToJson throws.
struct KestrelValue : std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string,
                                   KestrelList, KestrelDictionary> {
    using variant::variant;

    bool IsNull() const { return index() == 0; }
    const std::string* Text() const { return std::get_if<std::string>(this); }  // null if it is no text
};

}  // namespace Tallow
