#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>

// Reads and writes files that must not get lost. If a file can't be read or changed, the functions throw
// std::filesystem::filesystem_error, which names the path.
namespace Engine::SafeFile {

// True if the error says that the disk is full, or that the user may store no more on it.
bool IsDiskFull(const std::error_code& error);

// Returns nullopt only if there is no such file. Throws if the file is there but can't be read: a caller that
// took it for missing would soon overwrite it.
std::optional<std::string> Read(const std::filesystem::path& path);

// Renames a damaged file to NAME.damaged, where it does no more harm and can still be examined. Deletes an
// empty file instead, because an earlier NAME.damaged may hold something.
void SetAside(const std::filesystem::path& path);

// ---- Changes
//
// A kill or a power cut never leaves half a change. Replace and Delete return when the change is on the disk.

// Writes the file, and creates its folder if that is missing. The bytes are first written to the file
// `unfinished`, which must lie on the same disk.
void Replace(const std::filesystem::path& path, std::string_view bytes,
             const std::filesystem::path& unfinished);
void Delete(const std::filesystem::path& path);

// For tests of what a kill or a full disk leaves behind. `beforeChange` is called before each change, on the
// thread that makes it, while no other change is under way. If it throws, the change doesn't happen. An empty
// function ends the watching.
void Watch(std::function<void()> beforeChange);

}  // namespace Engine::SafeFile
