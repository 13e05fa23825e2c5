#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

class SharedGameData;

// Checks what the game takes for granted about the data in content/meta and in the units' collection.json.
namespace MetaChecks {

using Faults = std::vector<std::string>;
using FilesByUnit = std::map<int32_t, std::string>;  // the path of each unit's collection.json, by unit id

Faults Check(const SharedGameData& data, const FilesByUnit& files = {});

}  // namespace MetaChecks
