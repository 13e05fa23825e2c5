#pragma once

#include <map>
#include <string>

namespace Tallow {

// The stand-in for an outside SDK that keeps its files in this folder. Like that SDK it lives through soft
// reboots; a test gets a fresh one with the data folder of each device.
template <class Sdk>
Sdk& StandInFor(const std::string& folder) {
    static std::map<std::string, Sdk> byFolder;
    return byFolder.try_emplace(folder, folder).first->second;
}

}  // namespace Tallow
