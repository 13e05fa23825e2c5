#include "client/content/gameassets/AssetFolders.h"

#include <filesystem>

#include "client/foundation/files/FileUtils.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/content/Catalog.h"
#include "engine/platform/DataPath.h"

namespace Tallow::AssetFolders {

namespace {

namespace fs = std::filesystem;

fs::path InEngineCache(const char* folder) { return Engine::DataPath::Get() / "EngineCache" / folder; }

void MoveToExtracted(const fs::path& file) {
    try {
        const fs::path destination = ExtractedFile(file.filename().string());
        fs::create_directories(destination.parent_path());
        if (fs::exists(destination))
            fs::remove(file);
        else
            fs::rename(file, destination);
    } catch (const std::exception& error) {
        TallowLog::Error(LogCategory::Assets, "Error trying to delete old asset cache file: " +
                                                  file.string() + ": " + error.what());
    }
}

}  // namespace

std::string Downloads() { return InEngineCache("Content"); }

std::string ExtractedFile(std::string_view name) {
    if (!Engine::Content::IsPlainFileName(name))
        throw std::invalid_argument(std::string(name) + " is no name of a file");
    return InEngineCache("ExtractedAssets") / name;
}

std::string Extract(std::string_view name, std::string_view bytes) {
    const fs::path file = ExtractedFile(name);
    if (fs::exists(file) && Larkhill::FileUtils::ReadFileBytes(file) == bytes) return file;
    // Writes to another file and renames it, so that code that is still reading the old file is not
    // disturbed.
    const fs::path unfinished = file.parent_path() / ".unfinished";
    fs::create_directories(file.parent_path());
    Larkhill::FileUtils::CreateFile(unfinished, bytes);
    fs::rename(unfinished, file);
    return file;
}

void MigrateDeprecatedCache() {
    std::error_code ignored;
    for (const auto& file : fs::directory_iterator(InEngineCache("Bundles"), ignored))
        for (const char* ending : {".aem", ".otf", ".ttf"})
            if (file.path().extension() == ending) MoveToExtracted(file);
    fs::remove_all(InEngineCache("NonEngine"), ignored);
}

void OnFinishAssetBundleCacheDeprecation() {
    std::error_code ignored;
    fs::remove_all(InEngineCache("Bundles"), ignored);
}

}  // namespace Tallow::AssetFolders
