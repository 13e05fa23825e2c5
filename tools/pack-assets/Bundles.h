#pragma once

#include <map>
#include <string>
#include <vector>

namespace PackAssets {

struct AssetFile {
    std::string address, ending, bytes;
    std::string path = {};  // for error messages
};

// Returns the catalog and the bundles, by the names of their files. `sets` is the text of a RawAssetSetList.
// An asset lies in the bundle of the first set that names it. Streamed media have bundles of their own.
std::map<std::string, std::string> MakeBundles(const std::vector<AssetFile>& assets, const std::string& sets);

}  // namespace PackAssets
