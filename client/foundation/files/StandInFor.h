#pragma once

#include <map>
#include <string>

namespace Tallow {

// Returns the stand-in for an outside SDK that stores its files in `folder`. Like the SDK, it survives soft
// reboots. In tests, each new data folder has a new stand-in.
template <class Sdk>
Sdk& StandInFor(const std::string& folder) {
    static std::map<std::string, Sdk> byFolder;
    return byFolder.try_emplace(folder, folder).first->second;
}

}  // namespace Tallow
