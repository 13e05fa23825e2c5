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
// Reads a text of the form above, in which parts may be missing. Throws if the text has another form. If a
// key occurs twice, its last value is used.
std::unique_ptr<NamedValueOverrideSet> FromJson(std::string_view text);

}  // namespace Tallow::NamedValuesSerializable
