#include "client/foundation/files/FileJournal.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <system_error>

#include "client/foundation/lifecycle/ApplicationExceptionObserver.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {

namespace fs = std::filesystem;
using nlohmann::json;

namespace {

// False if that failed.
template <class Change>
bool TryTo(const Change& change, const std::string& path) {
    try {
        change();
        return true;
    } catch (const std::system_error& exception) {
        ApplicationExceptionObserver::Report(
            std::make_exception_ptr(fs::filesystem_error("Can't save", path, exception.code())));
        return false;
    }
}

}  // namespace

// A journal that is there holds changes that the disk still lacks. The next one has them too, and takes its
// place: what is stored never goes around it.
FileChanges FileJournal::Store(const FileChanges& changes) const {
    const fs::path unfinished = _dataFolder + "/unfinished";
    const auto write = [&] { Engine::SafeFile::Replace(_file, Pack(changes), unfinished); };
    const bool isNeeded = changes.size() > 1 || (!changes.empty() && Exists());
    if (isNeeded && !TryTo(write, _file)) return changes;

    FileChanges failed;
    for (const auto& [path, content] : changes) {
        const auto store = [&] {
            if (content)
                Engine::SafeFile::Replace(path, *content, unfinished);
            else
                Engine::SafeFile::Delete(path);
        };
        if (!TryTo(store, path)) failed.emplace(path, content);
    }
    if (failed.empty() && Exists()) TryTo([&] { Engine::SafeFile::Delete(_file); }, _file);
    return failed;
}

bool FileJournal::Exists() const {
    std::error_code ignored;
    return fs::exists(_file, ignored);
}

FileChanges FileJournal::Read() const {
    const std::optional<std::string> bytes = Engine::SafeFile::Read(_file);
    if (!bytes) return {};
    try {
        return Unpack(*bytes);
    } catch (const json::exception& error) {
        Engine::SafeFile::SetAside(_file);
        TallowLog::Error(LogCategory::System, "The journal " + _file + " is damaged: " + error.what());
        return {};
    }
}

// CBOR: an object of the paths below the data folder, which may have been moved since.
std::string FileJournal::Pack(const FileChanges& changes) const {
    json files = json::object();
    for (const auto& [path, content] : changes)
        files[fs::path(path).lexically_relative(_dataFolder)] =
            content ? json::binary({content->begin(), content->end()}) : json();
    std::string bytes;
    json::to_cbor(files, bytes);
    return bytes;
}

FileChanges FileJournal::Unpack(const std::string& bytes) const {
    FileChanges changes;
    for (const auto& [path, content] : json::from_cbor(bytes).get<json::object_t>()) {
        auto& change = changes[(fs::path(_dataFolder) / path).lexically_normal()];
        if (content.is_null()) continue;
        const json::binary_t& stored = content.get_binary();
        change = std::make_shared<const std::string>(stored.begin(), stored.end());
    }
    return changes;
}

}  // namespace Tallow
