#include "client/persistence/files/DefaultFileSystem.h"

#include <fnmatch.h>
#include <sys/stat.h>

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "client/foundation/files/FileUtils.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {

namespace fs = std::filesystem;

namespace {

[[noreturn]] void ThrowFileError(const char* what, const std::string& path, int number = errno) {
    throw fs::filesystem_error(what, path, std::error_code(number, std::generic_category()));
}

// Waits until the disk has all queued changes to `path`. Call it before an operation on the disk itself.
void AwaitQueuedWrites(const std::string& path) {
    if (!PlayerFiles::Unsaved(path).empty()) PlayerFiles::Flush();
}

// Returns the queued changes of all files below the folder: true for a file that will be written, false for
// one that will be deleted.
std::map<std::string, bool> UnsavedBelow(const std::string& folder) {
    std::map<std::string, bool> files = PlayerFiles::Unsaved(folder);
    files.erase(fs::path(folder).lexically_normal());
    return files;
}

bool HasAFileToCome(const std::map<std::string, bool>& unsaved) {
    return std::ranges::any_of(unsaved, [](const auto& file) { return file.second; });
}

}  // namespace

std::string IFileSystem::GetDirectoryForFile(const std::string& path) { return fs::path(path).parent_path(); }

INJECT_FIELDS(DefaultFileSystem, Larkhill::Object, _routineCreator)

bool DefaultFileSystem::FileExists(const std::string& path) const { return PlayerFiles::Exists(path); }

std::string DefaultFileSystem::LoadFile(const std::string& path) const {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    std::string text = LoadFileBinary(path);
    if (text.starts_with(kByteOrderMark)) text.erase(0, kByteOrderMark.size());
    return text;
}

std::string DefaultFileSystem::LoadFileBinary(const std::string& path) const {
    std::optional<std::string> bytes = PlayerFiles::Read(path);
    if (!bytes) ThrowFileError("Can't read", path, ENOENT);
    return std::move(*bytes);
}

void DefaultFileSystem::LoadFileAsync(const std::string& path, Loaded callback) {
    LoadLater(&DefaultFileSystem::LoadFile, path, std::move(callback));
}

void DefaultFileSystem::LoadFileBinaryAsync(const std::string& path, Loaded callback) {
    LoadLater(&DefaultFileSystem::LoadFileBinary, path, std::move(callback));
}

void DefaultFileSystem::LoadLater(Load load, const std::string& path, Loaded callback) {
    _routineCreator->DelayActionOneFrame([this, load, path, callback = std::move(callback)]() mutable {
        std::optional<std::string> content;
        try {
            content = (this->*load)(path);
        } catch (const std::system_error& failure) {
            const std::string address = Larkhill::FileUtils::WebRequestPathFixer(path);
            TallowLog::Error(LogCategory::System,
                             "Error loading '" + address + "': " + failure.code().message(), this);
        }
        callback(std::move(content));
    });
}

std::unique_ptr<std::istream> DefaultFileSystem::CreateFileReader(const std::string& path) const {
    return std::make_unique<std::istringstream>(LoadFile(path));
}

DateTime DefaultFileSystem::GetLastAccessTime(const std::string& path) const {
    AwaitQueuedWrites(path);
    struct stat facts;
    if (stat(path.c_str(), &facts) != 0) ThrowFileError("Can't find", path);
    std::tm local;
    localtime_r(&facts.st_atime, &local);
    return DateTime::Of(
        {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min, local.tm_sec},
        false);
}

int64_t DefaultFileSystem::GetSize(const std::string& path) const {
    return PlayerFiles::Unsaved(path).empty() ? fs::file_size(path) : LoadFileBinary(path).size();
}

void DefaultFileSystem::WriteAllBytesWithHeaderToFile(const std::string& path, std::string_view data,
                                                      std::string_view header) {
    const std::unique_ptr<std::ostream> file = CreateFileWriter(path);
    *file << header << data << std::flush;
    if (!*file) ThrowFileError("Can't write", path);
}

std::unique_ptr<std::ostream> DefaultFileSystem::CreateFileWriter(const std::string& path) {
    AwaitQueuedWrites(path);
    auto file = std::make_unique<std::ofstream>(path, std::ios::binary);
    if (!*file) ThrowFileError("Can't write", path);
    return file;
}

void DefaultFileSystem::SetIsReadOnly(const std::string& path, bool isReadOnly) {
    AwaitQueuedWrites(path);
    fs::permissions(path, fs::perms::owner_write,
                    isReadOnly ? fs::perm_options::remove : fs::perm_options::add);
}

void DefaultFileSystem::CopyFile(const std::string& fromPath, const std::string& toPath, bool overwrite) {
    if (!overwrite && FileExists(toPath)) ThrowFileError("Can't copy to", toPath, EEXIST);
    WriteAllBytesToFile(toPath, LoadFileBinary(fromPath));
}

void DefaultFileSystem::Move(const std::string& fromPath, const std::string& toPath) {
    if (FileExists(toPath)) ThrowFileError("Can't move to", toPath, EEXIST);
    AwaitQueuedWrites(fromPath);
    AwaitQueuedWrites(toPath);
    PlayerFiles::Discard(fromPath);  // deletes the file's copy, or else the file would come back from it
    fs::rename(fromPath, toPath);
}

void DefaultFileSystem::DeleteFile(const std::string& path) {
    if (!DirectoryExists(GetDirectoryForFile(path))) ThrowFileError("Can't delete", path, ENOENT);
    if (DirectoryExists(path)) ThrowFileError("Can't delete", path, EISDIR);
    PlayerFiles::Discard(path);
    fs::remove(path);
}

bool DefaultFileSystem::DirectoryExists(const std::string& path) const {
    std::error_code ignored;
    return HasAFileToCome(UnsavedBelow(path)) || fs::is_directory(path, ignored);
}

void DefaultFileSystem::CreateDirectory(const std::string& path) { fs::create_directories(path); }

void DefaultFileSystem::DeleteDirectory(const std::string& path, bool recursive) {
    if (!DirectoryExists(path)) ThrowFileError("Can't delete", path, ENOENT);
    if (recursive) {
        PlayerFiles::Discard(path);
        fs::remove_all(path);
    } else {
        AwaitQueuedWrites(path);
        fs::remove(path);
    }
}

std::vector<std::string> DefaultFileSystem::GetFiles(const std::string& path,
                                                     const std::string& searchPattern,
                                                     SearchOption option) const {
    // Ask the queue before the disk, or else a file that is written in between would be missed.
    std::map<std::string, bool> files = UnsavedBelow(path);
    const fs::path folder = (fs::path(path) / "").lexically_normal().parent_path();
    if (!HasAFileToCome(files) || fs::exists(folder)) {
        for (fs::recursive_directory_iterator entry(folder), end; entry != end; ++entry) {
            if (option == SearchOption::TopDirectoryOnly) entry.disable_recursion_pending();
            if (entry->is_regular_file()) files.emplace(entry->path(), true);
        }
    }
    std::vector<std::string> found;
    for (const auto& [name, exists] : files) {
        const fs::path file(name);
        const bool isInReach = option == SearchOption::AllDirectories || file.parent_path() == folder;
        if (exists && isInReach && fnmatch(searchPattern.c_str(), file.filename().c_str(), 0) == 0)
            found.push_back(name);
    }
    return found;
}

std::vector<std::string> DefaultFileSystem::GetDirectories(const std::string& path) const {
    const std::map<std::string, bool> unsaved = UnsavedBelow(path);
    const fs::path folder = fs::path(path).lexically_normal();
    std::set<std::string> found;
    for (const auto& [name, exists] : unsaved) {
        const fs::path below = fs::path(name).lexically_relative(folder);
        if (exists && below.has_parent_path()) found.insert(folder / *below.begin());
    }
    if (!HasAFileToCome(unsaved) || fs::exists(folder))
        for (const fs::directory_entry& entry : fs::directory_iterator(folder))
            if (entry.is_directory()) found.insert(entry.path());
    return {found.begin(), found.end()};
}

}  // namespace Tallow
