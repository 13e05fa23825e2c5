#include "sdk/kestrel/core/StateFile.h"

#include "engine/platform/SafeFile.h"

namespace Kestrel {

namespace {
std::string StatePath(const std::string& name) { return Started().folder + "/" + name + ".json"; }
}  // namespace

void StateFile::Load(const std::string& name, const std::function<void(const nlohmann::json&)>& read) {
    if (Started().folder.empty()) return;
    const std::string path = StatePath(name);
    const std::optional<std::string> text = Engine::SafeFile::Read(path);
    if (!text) return;
    try {
        read(nlohmann::json::parse(*text));
    } catch (const std::exception& exception) {
        Engine::SafeFile::SetAside(path);
        Log(kLogError, "StateFile", path + " is damaged, and was set aside: " + exception.what());
    }
}

void StateFile::Save(const std::string& name, const nlohmann::json& state) {
    if (Started().folder.empty()) return;
    const std::string path = StatePath(name);
    Engine::SafeFile::Replace(
        path, state.dump(2, ' ', false, nlohmann::json::error_handler_t::replace) + '\n', path + ".new");
}

}  // namespace Kestrel
