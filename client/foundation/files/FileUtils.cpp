#include "client/foundation/files/FileUtils.h"

#include <fmt/format.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "client/foundation/log/TallowLog.h"

namespace Larkhill {

namespace fs = std::filesystem;

namespace {

void LogError(const std::string& message) { Tallow::TallowLog::Error(Tallow::LogCategory::Assets, message); }

// Calls `action`, and logs its errors.
template <class Action>
void Try(const char* name, Action action) {
    try {
        action();
    } catch (const fs::filesystem_error& error) {
        LogError(fmt::format("{} exception: {}", name, error.what()));
    }
}

// Describes the path for the log, to help to find out why the folder can't be created.
std::string Describe(fs::path path) {
    std::error_code ignored;
    const bool exists = fs::exists(path, ignored);
    std::string report =
        fmt::format("\nFull requested path [{}] exists: {}", path.string(), exists ? "True" : "False");
    if (!exists) {
        while (path.has_relative_path() && !fs::exists(path, ignored))
            path = path.parent_path();
        report += "\nExisting partial path: " + path.string();
    }
    return report + fmt::format("\nWritable: {}\nAttributes: {}",
                                access(path.c_str(), W_OK) == 0 ? "True" : "False",
                                fs::is_directory(path, ignored) ? "Directory" : "Normal");
}

}  // namespace

std::optional<std::string> FileUtils::ReadFileBytes(const std::string& path) {
    std::error_code error;
    const uintmax_t size = fs::file_size(path, error);
    if (error) return std::nullopt;
    std::string bytes(size, '\0');
    std::ifstream file(path, std::ios::binary);
    return file.read(bytes.data(), bytes.size()) ? std::optional(std::move(bytes)) : std::nullopt;
}

std::optional<std::string> FileUtils::ReadFile(const std::string& path) {
    std::optional<std::string> text = ReadFileBytes(path);
    if (text && text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
    return text;
}

void FileUtils::CreateFile(const std::string& path, std::string_view bytes) {
    std::ofstream file(path, std::ios::binary);
    file << bytes << std::flush;
    if (!file)
        throw fs::filesystem_error("Can't write", path, std::error_code(errno, std::system_category()));
}

void FileUtils::DeleteFile(const std::string& path) {
    Try("DeleteFile", [&] { fs::remove(path); });
}

void FileUtils::RemoveReadOnly(const std::string& path) {
    Try("RemoveReadOnly", [&] {
        if (fs::exists(path)) fs::permissions(path, fs::perms::owner_write, fs::perm_options::add);
    });
}

bool FileUtils::CreateDirectory(const std::string& path) {
    if (path.empty()) return false;
    std::error_code error;
    fs::create_directories(path, error);
    if (!error && fs::is_directory(path, error)) return true;
    LogError(fmt::format("CreateDirectory() error: {}{}", error.message(), Describe(path)));
    return false;
}

void FileUtils::DeletePath(const std::string& path) {
    Try("DeletePath", [&] { fs::remove_all(path); });
}

std::string FileUtils::JoinPaths(std::initializer_list<std::string_view> parts) {
    std::string path;
    for (std::string_view part : parts) {
        if (!path.empty() && !part.empty() && !path.ends_with('/') && !part.starts_with('/')) path += '/';
        path += part;
    }
    return path;
}

std::string FileUtils::FormatPath(std::string path) {
    if (!path.empty() && !path.ends_with('/')) path += '/';
    return path;
}

std::string FileUtils::WebRequestPathFixer(std::string path) {
    return path.starts_with("jar:") ? path : "file://" + path;
}

}  // namespace Larkhill
