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
// Throws unless the text has the form above, or parts of it. If a key occurs twice, its last value is used.
std::unique_ptr<NamedValueOverrideSet> FromJson(std::string_view text);

}  // namespace Tallow::NamedValuesSerializable
