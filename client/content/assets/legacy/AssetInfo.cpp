#include "client/content/assets/legacy/AssetInfo.h"

#include <algorithm>

#include "client/foundation/files/FileUtils.h"
#include "client/foundation/log/TallowLog.h"
#include "client/Manifest.proto.h"
#include "engine/fields/Assets.h"

namespace Larkhill::AssetInfo {

namespace {

bool EndsWithAny(std::string_view name, std::initializer_list<std::string_view> endings) {
    return std::ranges::any_of(
        endings, [folded = Engine::FoldAddress(name)](auto ending) { return folded.ends_with(ending); });
}

}  // namespace

void WriteManifestHash(const std::string& hash, const std::string& folder) {
    FileUtils::CreateDirectory(folder);
    FileUtils::CreateFile(FileUtils::JoinPaths({folder, "ManifestHash.txt"}), hash);
    ManifestHash = hash;
}

std::string GetManifestFilename(const std::string& hash, bool extendedManifest, bool withFileExtension) {
    const std::string& known = hash.empty() ? ManifestHash : hash;
    return (extendedManifest ? "manifest_ext" : "manifest") + (known.empty() ? "" : "-" + known) +
           (withFileExtension ? ".data" : "");
}

std::string GetAssetManifestURL(const std::string& basePath, const std::string& hash, bool extendedManifest) {
    if (!hash.empty() || !ManifestHash.empty())
        return FileUtils::FormatPath(basePath) + GetManifestFilename(hash, extendedManifest, true);
    Tallow::TallowLog::Error(Tallow::LogCategory::All,
                             "Asset Manifest isn't Hashed. We don't have a valid manifest on disk");
    return FileUtils::FormatPath(basePath);
}

AssetBundleType FilePackageType(std::string_view path) {
    return EndsWithAny(path, {".bundle"}) ? EngineBundle
           : EndsWithAny(path, {".aem"})  ? AuralAudio
                                          : InvalidBundleType;
}

bool ShouldExcludeFile(AssetBundleType type, std::string_view fileName) {
    if (type == AuralAudio) return !EndsWithAny(fileName, {".txt", ".bnk", ".pck", ".xml"});
    return type == EngineBundle &&
           EndsWithAny(fileName, {".dll", ".igui", ".rtf", ".exe", ".xslt", ".proto", ".meta"});
}

bool ShouldExcludePath(AssetBundleType type, std::string_view fullPath) {
    return type != EngineBundle && (type != AuralAudio || fullPath.find("/Aural/Android/") == fullPath.npos);
}

bool IsValidAssetTypeForPackage(std::string_view fileName) {
    auto isAllowed = [](unsigned char letter) {
        return isalnum(letter) || letter == '_' || letter == '-' || letter == '.';
    };
    return !fileName.empty() && std::ranges::all_of(fileName, isAllowed);
}

}  // namespace Larkhill::AssetInfo
