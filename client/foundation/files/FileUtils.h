#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

// Reads and writes files whose loss the player would not notice, such as caches and manifests. Use
// PlayerFiles for all other files. If there is an error, the functions that read return nullopt, CreateFile
// throws, and all others log the error.
namespace Larkhill::FileUtils {

std::optional<std::string> ReadFileBytes(const std::string& path);
std::optional<std::string> ReadFile(const std::string& path);      // as text, without a byte-order mark
void CreateFile(const std::string& path, std::string_view bytes);  // replaces an existing file
void DeleteFile(const std::string& path);
void RemoveReadOnly(const std::string& path);

// Creates the folder and its missing parents. Returns true if the folder exists afterwards.
bool CreateDirectory(const std::string& path);
void DeletePath(const std::string& path);  // a file, or a folder with its content

// ---- Paths as texts: of files, assets and addresses

// Joins the parts. Adds a "/" between two parts, unless one of them already has it there. Leaves out empty
// parts.
std::string JoinPaths(std::initializer_list<std::string_view> parts);
std::string FormatPath(std::string path);           // with a "/" at its end, unless it is empty
std::string WebRequestPathFixer(std::string path);  // adds "file://", except to a "jar:" address

}  // namespace Larkhill::FileUtils
