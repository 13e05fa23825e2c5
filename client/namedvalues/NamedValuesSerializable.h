#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client/namedvalues/NamedValueLayers.h"

// A layer as JSON text: {"LayerType": 2, "SerializedInts": [{"Key": "MaxTeamSize", "Value": 4}], ...}.
namespace Tallow::NamedValuesSerializable {

std::string ToJson(const NamedValueOverrideSet& values);
// Of two entries with one key the later counts. Throws for a text that is no such thing.
std::unique_ptr<NamedValueOverrideSet> FromJson(std::string_view text);

}  // namespace Tallow::NamedValuesSerializable
