/*
 * Turns values of different types into text and puts them into the gaps of a pattern. FormatText
 * converts each value with ToText, and FillIn then inserts the texts in the order of the
 * arguments.
 */
#pragma once

#include <google/protobuf/generated_enum_util.h>

#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

#include "sim/logging/EnumText.h"

namespace TallowSimCoreLib::Game {

// Formats a value for events and logs.
template <class Value>
std::string ToText(const Value& value) {
    // The order of the branches matters: bool is also arithmetic and would become 1 or 0, and
    // protobuf enums are also plain enums.
    if constexpr (std::is_same_v<Value, bool>)
        return value ? "True" : "False";
    else if constexpr (std::is_arithmetic_v<Value>)
        return std::to_string(value);
    else if constexpr (google::protobuf::is_proto_enum<Value>::value)
        return EnumText(value);
    else if constexpr (std::is_enum_v<Value>)
        return ToString(value);
    else if constexpr (std::is_convertible_v<Value, std::string_view>)
        return std::string(std::string_view(value));
    else
        return value.ToString();
}

// Returns the pattern with each {} replaced by the next text.
std::string FillIn(std::string_view pattern, std::initializer_list<std::string> texts);

template <class... Values>
std::string FormatText(std::string_view pattern, const Values&... values) {
    return FillIn(pattern, {ToText(values)...});
}

}  // namespace TallowSimCoreLib::Game
