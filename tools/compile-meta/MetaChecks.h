#pragma once

#include <string>
#include <vector>

class SharedGameData;

// Checks what the game takes for granted about the data in content/meta.
namespace MetaChecks {

using Faults = std::vector<std::string>;

Faults Check(const SharedGameData& data);

}  // namespace MetaChecks
