#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace Engine {

enum class FileState { Missing, Damaged, Loaded };

// Loads a file that is kept twice, in case one of the two is damaged. To save it, write the copy first, and
// then the same bytes to the file.
namespace FileWithCopy {

using Parser = std::function<bool(const std::string&)>;  // returns false if the bytes are damaged

// Passes the file's content to `parse`. If the file is missing, damaged or only the beginning of its copy,
// passes the copy's content to `parse`, and restores the file from the copy. Renames what is damaged (see
// SafeFile::SetAside), and logs it. Throws if the file can't be read.
FileState Load(const std::filesystem::path& path, const std::filesystem::path& copy, const Parser& parse);

}  // namespace FileWithCopy
}  // namespace Engine
