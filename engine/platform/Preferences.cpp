#include "engine/platform/Preferences.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/platform/DataPath.h"

namespace Engine {
namespace {

using nlohmann::json;

struct Store {
    std::filesystem::path file;
    json values = json::object();

    explicit Store(std::filesystem::path path) : file(std::move(path)) {
        if (!std::filesystem::exists(file)) return;
        try {
            values = json::parse(std::ifstream(file)).get<json::object_t>();
        } catch (const json::exception& error) {
            Log::Error("The preferences in " + file.string() + " are lost: " + error.what());
        }
    }
};

Store& OpenStore() {
    static std::unique_ptr<Store> store;
    std::filesystem::path file = DataPath::Get() / "preferences.json";
    if (!store || store->file != file) store = std::make_unique<Store>(file);
    return *store;
}

template <class T>
T Get(const std::string& key, bool (json::*isOfKind)() const noexcept, const T& fallback) {
    const json& values = OpenStore().values;
    auto found = values.find(key);
    return found != values.end() && ((*found).*isOfKind)() ? found->get<T>() : fallback;
}

}  // namespace

int32_t Preferences::GetInt(const std::string& key, int32_t fallback) {
    return Engine::Get(key, &json::is_number_integer, fallback);
}

float Preferences::GetFloat(const std::string& key, float fallback) {
    return Engine::Get(key, &json::is_number_float, fallback);
}

std::string Preferences::GetText(const std::string& key, const std::string& fallback) {
    return Engine::Get(key, &json::is_string, fallback);
}

void Preferences::SetInt(const std::string& key, int32_t value) { OpenStore().values[key] = value; }
void Preferences::SetFloat(const std::string& key, float value) { OpenStore().values[key] = value; }
void Preferences::SetText(const std::string& key, const std::string& value) {
    OpenStore().values[key] = value;
}

bool Preferences::Has(const std::string& key) { return OpenStore().values.contains(key); }
void Preferences::Delete(const std::string& key) { OpenStore().values.erase(key); }
void Preferences::DeleteAll() { OpenStore().values.clear(); }

void Preferences::Save() {
    // What was saved before stays whole until the new file is complete.
    const Store& store = OpenStore();
    std::filesystem::path fresh = store.file.string() + ".new";
    std::ofstream out(fresh);
    out << store.values.dump(2, ' ', false, json::error_handler_t::replace) << std::flush;
    std::error_code error;
    if (out) std::filesystem::rename(fresh, store.file, error);
    if (!out || error) Log::Error("Can't save the preferences in " + store.file.string());
}

}  // namespace Engine
