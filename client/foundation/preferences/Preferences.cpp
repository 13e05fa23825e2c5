#include "client/foundation/preferences/Preferences.h"

#include <nlohmann/json.hpp>

#include "client/foundation/files/PlayerFiles.h"
#include "engine/platform/DataPath.h"

namespace Tallow {
namespace {

using nlohmann::json;

struct Store {
    std::filesystem::path file;
    json values = json::object();
    std::string savedText;
    bool isSavedInFrame = false;

    explicit Store(std::filesystem::path path) : file(std::move(path)) {
        PlayerFiles::Load(file, [this](const std::string& text) {
            json stored = json::parse(text, nullptr, false);
            const bool isWhole = stored.is_object();
            if (isWhole) values = std::move(stored);
            return isWhole;
        });
        // A file without a copy is from an earlier version of the game. Then savedText stays empty, so that the next
        // Save writes the file and its copy, even if no value has changed.
        if (PlayerFiles::HasCopy(file)) savedText = Text();
    }

    std::string Text() const { return values.dump(2, ' ', false, json::error_handler_t::replace); }
};

std::unique_ptr<Store> openPreferences;

Store& OpenStore() {
    std::filesystem::path file = Engine::DataPath::Get() / "preferences.json";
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
    return Tallow::Get(key, &json::is_number_integer, fallback);
}

float Preferences::GetFloat(const std::string& key, float fallback) {
    return Tallow::Get(key, &json::is_number_float, fallback);
}

std::string Preferences::GetText(const std::string& key, const std::string& fallback) {
    return Tallow::Get(key, &json::is_string, fallback);
}

void Preferences::SetInt(const std::string& key, int32_t value) { OpenStore().values[key] = value; }
void Preferences::SetFloat(const std::string& key, float value) { OpenStore().values[key] = value; }
void Preferences::SetText(const std::string& key, const std::string& value) {
    OpenStore().values[key] = value;
}

bool Preferences::Has(const std::string& key) { return OpenStore().values.contains(key); }
void Preferences::Delete(const std::string& key) { OpenStore().values.erase(key); }
void Preferences::DeleteAll() { OpenStore().values.clear(); }

void Preferences::Reload() {
    openPreferences.reset();
    OpenStore();
}

void Preferences::Save() {
    if (!openPreferences) return;
    Store& store = OpenStore();
    store.isSavedInFrame = true;
    std::string text = store.Text();
    if (text == store.savedText) return;
    PlayerFiles::Write(store.file, text);
    store.savedText = std::move(text);
}

void Preferences::EndFrame() {
    if (!openPreferences || !openPreferences->isSavedInFrame) return;
    Save();
    openPreferences->isSavedInFrame = false;
}

}  // namespace Tallow
