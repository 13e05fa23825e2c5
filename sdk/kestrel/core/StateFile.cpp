#include "sdk/kestrel/core/StateFile.h"

#include <filesystem>
#include <fstream>

#include "sdk/kestrel/core/StandIn.h"

namespace Kestrel {

namespace {
std::string StatePath(const std::string& name) { return Started().folder + "/" + name + ".json"; }
}  // namespace

void StateFile::Load(const std::string& name, const std::function<void(const nlohmann::json&)>& read) {
    if (Started().folder.empty()) return;
    const std::string path = StatePath(name);
    std::ifstream file(path);
    if (!file) return;
    try {
        read(nlohmann::json::parse(file));
    } catch (const std::exception& exception) {
        std::error_code ignored;
        std::filesystem::rename(path, path + ".damaged", ignored);
        Log(kLogError, "StateFile", path + " is damaged, and was set aside: " + exception.what());
    }
}

void StateFile::Save(const std::string& name, const nlohmann::json& state) {
    if (Started().folder.empty()) return;
    const std::string path = StatePath(name), unfinished = path + ".new";
    std::error_code error;
    std::filesystem::create_directories(Started().folder, error);
    std::ofstream file(unfinished);
    file << state.dump(2, ' ', false, nlohmann::json::error_handler_t::replace) << '\n';
    file.close();
    if (file) std::filesystem::rename(unfinished, path, error);
    if (!file || error) Log(kLogError, "StateFile", path + " could not be written");
}

}  // namespace Kestrel
