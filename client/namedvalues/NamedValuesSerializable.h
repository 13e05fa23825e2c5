#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client/namedvalues/NamedValueLayers.h"

// Converts layers to JSON and back:
//
//     {"LayerType": 2, "SerializedInts": [{"Key": "MaxTeamSize", "Value": 4}], ...}
namespace Tallow::NamedValuesSerializable {

std::string ToJson(const NamedValueOverrideSet& values);
// Reads a text that has the form above, and throws if it has another form. Of two entries with the same key,
// the later one is used.
std::unique_ptr<NamedValueOverrideSet> FromJson(std::string_view text);

}  // namespace Tallow::NamedValuesSerializable
