#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

// Files that must not get lost. All of it throws std::filesystem::filesystem_error, which names the path.
namespace Engine::SafeFile {

// None only if there is no such file. One that is there and can't be read throws: whoever took it for a
// missing one would soon write over it.
std::optional<std::string> Read(const std::filesystem::path& path);

// Renames a damaged file to NAME.damaged, where it harms no more and can still be looked into. An empty one
// just goes, for an earlier one may hold something.
void SetAside(const std::filesystem::path& path);

// ---- Neither a kill nor a power cut leaves half a change. Both come back when the disk has it.

// Makes the folder, too. The bytes go to `unfinished` first, which has to lie on the same disk.
void Replace(const std::filesystem::path& path, std::string_view bytes,
             const std::filesystem::path& unfinished);
void Delete(const std::filesystem::path& path);

// For tests of what a kill or a full disk leaves: the watcher is called before each change, on its thread,
// while no other is under way, and may throw in its place. An empty one ends it.
void Watch(std::function<void()> beforeChange);

}  // namespace Engine::SafeFile
