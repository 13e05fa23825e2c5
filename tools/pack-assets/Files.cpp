#include "tools/pack-assets/Files.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

namespace PackAssets {

std::vector<fs::path> FilesBelow(const fs::path& folder) {
    std::vector<fs::path> files;
    if (!fs::exists(folder)) return files;
    for (const auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file() && !file.path().filename().string().starts_with('.'))
            files.push_back(file);
    std::ranges::sort(files);
    return files;
}

std::string ReadFile(const fs::path& file) {
    std::string bytes(fs::file_size(file), '\0');
    if (!std::ifstream(file, std::ios::binary).read(bytes.data(), bytes.size()))
        throw std::runtime_error(file.string() + " can't be read");
    return bytes;
}

void CheckJson(const std::string& fileName, const std::string& text) {
    using Event = nlohmann::json::parse_event_t;
    std::map<int, std::set<std::string>> names;  // of the object that is being read at each depth
    const auto refuseRepeated = [&](int depth, Event event, const nlohmann::json& value) {
        if (event == Event::object_start) names[depth + 1].clear();
        if (event == Event::key && !names[depth].insert(value).second)
            throw std::runtime_error(value.dump() + " is there twice, in the same object");
        return true;
    };
    try {
        const auto parsed = nlohmann::json::parse(text, refuseRepeated, true, /*ignore_comments=*/true);
    } catch (const std::exception& error) {
        throw std::runtime_error(fileName + ": " + error.what());
    }
}

void WriteFile(const fs::path& file, const std::string& bytes) {
    if (fs::exists(file) && fs::file_size(file) == bytes.size() && ReadFile(file) == bytes) return;
    fs::create_directories(file.parent_path());
    const fs::path draft = file.parent_path() / ".draft";
    if (!(std::ofstream(draft, std::ios::binary) << bytes << std::flush))
        throw std::runtime_error(file.string() + " can't be written");
    fs::rename(draft, file);
}

void IfChanged(const fs::path& stamp, std::vector<fs::path> files, const std::function<void()>& work) {
    files.push_back(fs::read_symlink("/proc/self/exe"));
    std::string state;
    for (const fs::path& file : files)
        state +=
            file.string() + ' ' + std::to_string(fs::last_write_time(file).time_since_epoch().count()) + '\n';
    if (fs::exists(stamp) && ReadFile(stamp) == state) return;
    fs::remove(stamp);
    work();
    WriteFile(stamp, state);
}

}  // namespace PackAssets
