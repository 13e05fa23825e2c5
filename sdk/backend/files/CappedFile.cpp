#include "sdk/backend/files/CappedFile.h"

#include <filesystem>
#include <fstream>

namespace Backend {

namespace fs = std::filesystem;

bool CappedFile::Append(std::string_view line) const {
    std::error_code error;
    fs::create_directories(fs::path(_path).parent_path(), error);
    if (!(std::ofstream(_path, std::ios::app) << line << std::endl)) return false;
    return fs::file_size(_path, error) <= _maxBytes || Trim();
}

std::vector<std::string> CappedFile::Lines() const {
    std::vector<std::string> lines;
    std::ifstream file(_path);
    for (std::string line; std::getline(file, line);)
        lines.push_back(std::move(line));
    return lines;
}

bool CappedFile::Trim() const {
    const std::vector<std::string> lines = Lines();
    if (lines.empty()) return false;
    size_t first = lines.size() - 1;
    for (size_t size = lines.back().size() + 1; first > 0; --first) {
        size += lines[first - 1].size() + 1;
        if (size > _maxBytes / 2) break;
    }

    const std::string unfinished = _path + ".new";
    std::ofstream file(unfinished);
    for (size_t i = first; i < lines.size(); ++i)
        file << lines[i] << '\n';
    file.close();
    std::error_code error;
    if (file) fs::rename(unfinished, _path, error);
    return file && !error;
}

}  // namespace Backend
