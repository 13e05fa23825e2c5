#include "engine/platform/Preferences.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/SafeFile.h"

namespace Engine {
namespace {

using nlohmann::json;

struct Store {
    std::filesystem::path file;
    json values = json::object();
    std::string savedText = Text();

    explicit Store(std::filesystem::path path) : file(std::move(path)) {
        if (!std::filesystem::exists(file)) return;
        try {
            values = json::parse(std::ifstream(file)).get<json::object_t>();
            savedText = Text();
        } catch (const json::exception& error) {
            Log::Error("The preferences in " + file.string() + " are lost: " + error.what());
        }
    }

    std::string Text() const { return values.dump(2, ' ', false, json::error_handler_t::replace); }
};

std::unique_ptr<Store> openPreferences;

Store& OpenStore() {
    std::filesystem::path file = DataPath::Get() / "preferences.json";
    if (!openPreferences || openPreferences->file != file) openPreferences = std::make_unique<Store>(file);
    return *openPreferences;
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

void Preferences::Reload() { openPreferences.reset(); }

void Preferences::Save() {
    if (!openPreferences) return;
    Store& store = OpenStore();
    std::string text = store.Text();
    if (text == store.savedText) return;
    try {
        SafeFile::Replace(store.file, text, store.file.string() + ".new");
        store.savedText = std::move(text);
    } catch (const std::system_error& error) {
        Log::Error("Can't save the preferences in " + store.file.string() + ": " + error.code().message());
    }
}

}  // namespace Engine
