#include "engine/platform/FileWithCopy.h"

#include <optional>
#include <system_error>

#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/platform/SafeFile.h"

namespace Engine {

namespace fs = std::filesystem;

namespace {

// A parser may accept the first half of a file, or an empty file. So compare the file with its copy.
bool IsCutOff(const fs::path& path, const fs::path& copy) {
    return fs::exists(path) && fs::exists(copy) && fs::file_size(path) < fs::file_size(copy) &&
           SafeFile::Read(copy)->starts_with(*SafeFile::Read(path));
}

// If this fails or is interrupted, the file is missing or cut off, so the next Load uses the copy again.
void Restore(const fs::path& path, const fs::path& copy) {
    std::error_code ignored;
    fs::copy_file(copy, path, fs::copy_options::overwrite_existing, ignored);
}

void SetAside(const fs::path& path) {
    SafeFile::SetAside(path);
    // Files are loaded on several threads, but only the main thread may use the log.
    Post([path] { Log::Error(path.string() + " is damaged, and was set aside"); });
}

}  // namespace

FileState FileWithCopy::Load(const fs::path& path, const fs::path& copy, const Parser& parse) {
    const bool isCutOff = IsCutOff(path, copy);
    FileState state = FileState::Missing;
    for (const fs::path& next : {isCutOff ? copy : path, isCutOff ? path : copy}) {
        const std::optional<std::string> bytes = SafeFile::Read(next);
        if (!bytes) continue;
        if (parse(*bytes)) {
            if (next == copy) Restore(path, copy);
            return FileState::Loaded;
        }
        SetAside(next);
        state = FileState::Damaged;
    }
    return state;
}

}  // namespace Engine
