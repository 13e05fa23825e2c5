#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

// Files and folders whose loss the player would not notice, such as caches and manifests; PlayerFiles keeps
// the others. What goes wrong is logged, unless a function says otherwise.
namespace Larkhill::FileUtils {

std::optional<std::string> ReadFileBytes(const std::string& path);
std::optional<std::string> ReadFile(const std::string& path);      // as text, without a byte-order mark
void CreateFile(const std::string& path, std::string_view bytes);  // replaces one that is there; throws
void DeleteFile(const std::string& path);
void RemoveReadOnly(const std::string& path);

// With all that are missing above it. True if it is there afterwards.
bool CreateDirectory(const std::string& path);
void DeletePath(const std::string& path);  // a folder with all that it holds

// ---- Paths as texts: of files, assets and addresses

// Puts "/" between the parts where neither has one; empty parts don't count.
std::string JoinPaths(std::initializer_list<std::string_view> parts);
std::string FormatPath(std::string path);           // with a "/" at its end, unless it is empty
std::string WebRequestPathFixer(std::string path);  // the address of a file

}  // namespace Larkhill::FileUtils
