#pragma once

#include <string>
#include <string_view>

enum AssetBundleType : int;

// File names of the older manifests and their bundles.
namespace Larkhill::AssetInfo {

inline constexpr size_t BUNDLE_HASH_LENGTH = 32;

inline std::string ManifestHash;  // empty if no manifest is in use
void WriteManifestHash(const std::string& hash, const std::string& folder);

// If the hash is empty, these functions use ManifestHash.
std::string GetManifestFilename(const std::string& hash, bool extendedManifest, bool withFileExtension);
std::string GetAssetManifestURL(const std::string& basePath, const std::string& hash, bool extendedManifest);

AssetBundleType FilePackageType(std::string_view path);

// These functions decide which files go into a bundle of the given type.
bool ShouldExcludeFile(AssetBundleType type, std::string_view fileName);
bool ShouldExcludePath(AssetBundleType type, std::string_view fullPath);
bool IsValidAssetTypeForPackage(std::string_view fileName);

}  // namespace Larkhill::AssetInfo
