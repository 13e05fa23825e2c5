#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

// Changes files so that neither a kill nor a power cut leaves half of one. Both come back when the disk has
// the change, and throw std::system_error.
namespace Engine::SafeFile {

// Makes the folder, too. The bytes go to `unfinished` first, which has to lie on the same disk.
void Replace(const std::filesystem::path& path, std::string_view bytes,
             const std::filesystem::path& unfinished);
void Delete(const std::filesystem::path& path);

// For tests of what a kill leaves: the watcher is called before each change, on its thread, while no other is
// under way. An empty one ends it.
void Watch(std::function<void()> beforeChange);

}  // namespace Engine::SafeFile
