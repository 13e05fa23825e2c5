/*
 * Saves uploads as files below a root folder and limits their number. Upload checks the address
 * before it touches the disk, so a bad one costs no old file.
 */
#include "sdk/backend/analytics/Storage.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <vector>

namespace Backend {

namespace fs = std::filesystem;

void MakeRoomForFile(const std::string& folder, size_t maxFiles) {
    std::error_code ignored;
    std::vector<std::pair<fs::file_time_type, fs::path>> files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder, ignored))
        if (entry.is_regular_file(ignored)) files.emplace_back(entry.last_write_time(ignored), entry.path());
    std::ranges::sort(files);
    // Leaves one place free for the new file: of 5 files with maxFiles 2, the loop removes 4.
    for (size_t i = 0; i + maxFiles <= files.size(); ++i)
        fs::remove(files[i].second, ignored);
}

bool Storage::Upload(std::string_view address, std::string_view bytes) const {
    const size_t scheme = address.find("://");
    const size_t bucketEnd = scheme == address.npos ? address.npos : address.find('/', scheme + 3);
    const fs::path path = bucketEnd == address.npos ? "" : address.substr(bucketEnd + 1);
    if (!path.has_filename() || path.is_absolute() || std::ranges::count(path, fs::path("..")) > 0)
        throw std::invalid_argument("No place in the storage: " + std::string(address));

    std::error_code ignored;  // if the folder cannot be created, opening the file fails as well
    fs::create_directories((_root / path).parent_path(), ignored);
    MakeRoomForFile(_root, _maxFiles);
    return bool(std::ofstream(_root / path, std::ios::binary) << bytes << std::flush);
}

}  // namespace Backend
