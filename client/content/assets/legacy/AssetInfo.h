#pragma once

#include <string>
#include <string_view>

enum AssetBundleType : int;

// The names of the files of the older manifests and their bundles.
namespace Larkhill::AssetInfo {

inline constexpr size_t BUNDLE_HASH_LENGTH = 32;

inline std::string ManifestHash;  // of the manifest in use; empty without one
void WriteManifestHash(const std::string& hash, const std::string& folder);

// Without a hash they take ManifestHash.
std::string GetManifestFilename(const std::string& hash, bool extendedManifest, bool withFileExtension);
std::string GetAssetManifestURL(const std::string& basePath, const std::string& hash, bool extendedManifest);

AssetBundleType FilePackageType(std::string_view path);

// What goes into a bundle of that type.
bool ShouldExcludeFile(AssetBundleType type, std::string_view fileName);
bool ShouldExcludePath(AssetBundleType type, std::string_view fullPath);
bool IsValidAssetTypeForPackage(std::string_view fileName);

}  // namespace Larkhill::AssetInfo
