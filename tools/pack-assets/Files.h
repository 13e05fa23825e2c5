#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace PackAssets {

namespace fs = std::filesystem;

using FilesByName = std::map<std::string, std::string>;  // the bytes of each file

// Lists all files below the folder, sorted by path, except hidden ones. Returns an empty list if there is no
// such folder.
std::vector<fs::path> FilesBelow(const fs::path& folder);
std::string ReadFile(const fs::path& file);
// Throws if the text is not valid JSON, or if an object in it has two members of the same name: all readers would
// silently use only the last one.
void CheckJson(const std::string& fileName, const std::string& text);
// Writes the file, unless it has these bytes already. If a program reads the file at the same time, it gets
// either all of the old bytes or all of the new ones.
void WriteFile(const fs::path& file, const std::string& bytes);

// Does the work if this program, the list of files or one of the files has changed since the work was last
// done. The file `stamp` records the state at that time.
void IfChanged(const fs::path& stamp, std::vector<fs::path> files, const std::function<void()>& work);

}  // namespace PackAssets
