#pragma once

#include <string>
#include <string_view>

namespace Larkhill {

// The name of an asset in the older manifests, split into its parts: "type.package.asset", or "type.asset".
struct ResourceName {
    std::string TypeName, AssetName, PackageName, FullName;

    static ResourceName ParseResourceName(const std::string& name);
    static bool FollowsNamingConvention(bool isEngineBundle, std::string_view name);

    bool operator==(const ResourceName& other) const;  // ignores the letter case
};

namespace AssetPathUtility {

// Removes the hash from the file's name: "folder/town-HASH.bundle" becomes "folder/town.bundle".
std::string StripBundleHashFromFilePath(std::string path);

}  // namespace AssetPathUtility
}  // namespace Larkhill
