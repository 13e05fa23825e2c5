/*
 * Renders the bools, ints and timestamps among the named values as text, one indented line for
 * each entry.
 */
#include "client/persistence/records/DeviceTagsExtension.h"

#include <map>

#include "client/DeviceTags.proto.h"

namespace Tallow {

namespace {

template <class Value>
std::string RenderTagMap(const google::protobuf::Map<std::string, Value>& values) {
    if (values.empty()) return "{ }\n";
    std::string text;
    // The copy into a std::map sorts the entries, as a protobuf map has no defined order. An int 5
    // under "lives" becomes a tab, "lives: 5" and a line break.
    for (const auto& [key, value] : std::map<std::string, Value>(values.begin(), values.end()))
        text += "\t" + key + ": " +
                (std::is_same_v<Value, bool> ? (value ? "True" : "False") : std::to_string(value)) + "\n";
    return text;
}

}  // namespace

std::string DeviceTagsExtension::SafeToString(const DeviceTags& tags) {
    const DeviceNamedValues& values = tags.NamedValues();
    return "DeviceTags: {\n" + RenderTagMap(values.Bools()) + RenderTagMap(values.Ints()) +
           RenderTagMap(values.Timestamps()) + "}";
}

}  // namespace Tallow
