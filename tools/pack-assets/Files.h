#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace PackAssets {

namespace fs = std::filesystem;

using FilesByName = std::map<std::string, std::string>;  // their bytes

std::vector<fs::path> FilesBelow(
    const fs::path& folder);  // in the order of their names; none without the folder
std::string ReadFile(const fs::path& file);
// Leaves a file alone that is so already. A program that reads it meanwhile finds it whole.
void WriteFile(const fs::path& file, const std::string& bytes);

// Does the work unless these files, and this program, are as they were when it was last done for this stamp.
void IfChanged(const fs::path& stamp, std::vector<fs::path> files, const std::function<void()>& work);

}  // namespace PackAssets
