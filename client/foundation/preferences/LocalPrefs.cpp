#include "client/foundation/preferences/LocalPrefs.h"

#include <charconv>

#include "client/foundation/preferences/Preferences.h"

namespace Tallow {

namespace {

// The key of a developer's list of servers, which DeleteAll keeps. This client never writes the list.
constexpr const char* kKeptKey = "Debug_SerializedServerConfigList";

void SaveIf(bool save) {
    if (save) Preferences::Save();
}

}  // namespace

int64_t ILocalPrefs::GetLong(const std::string& key, int64_t fallback) const {
    std::string text = GetString(key);
    if (text.empty()) return fallback;
    int64_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? value : 0;
}

void ILocalPrefs::SetLong(const std::string& key, int64_t value, bool save) {
    SetString(key, std::to_string(value), save);
}

bool ILocalPrefs::GetBool(const std::string& key, bool fallback) const { return GetInt(key, fallback) == 1; }
void ILocalPrefs::SetBool(const std::string& key, bool value) { SetInt(key, value, true); }

ILocalPrefs& LocalPrefs::Shared() {
    if (!_shared) _shared = Larkhill::New<LocalPrefs>();
    return *_shared;
}

std::string LocalPrefs::KeyFor(const std::string& key) const {
    return _playerId.empty() ? key : _playerId + ":" + key;
}

int32_t LocalPrefs::GetInt(const std::string& key, int32_t fallback) const {
    return Preferences::GetInt(KeyFor(key), fallback);
}

float LocalPrefs::GetFloat(const std::string& key, float fallback) const {
    return Preferences::GetFloat(KeyFor(key), fallback);
}

std::string LocalPrefs::GetString(const std::string& key, const std::string& fallback) const {
    return Preferences::GetText(KeyFor(key), fallback);
}

void LocalPrefs::SetInt(const std::string& key, int32_t value, bool save) {
    Preferences::SetInt(KeyFor(key), value);
    SaveIf(save);
}

void LocalPrefs::SetFloat(const std::string& key, float value, bool save) {
    Preferences::SetFloat(KeyFor(key), value);
    SaveIf(save);
}

void LocalPrefs::SetString(const std::string& key, const std::string& value, bool save) {
    Preferences::SetText(KeyFor(key), value);
    SaveIf(save);
}

bool LocalPrefs::HasKey(const std::string& key) const { return Preferences::Has(KeyFor(key)); }

void LocalPrefs::DeleteKey(const std::string& key, bool save) {
    Preferences::Delete(KeyFor(key));
    SaveIf(save);
}

void LocalPrefs::DeleteAll() {
    std::string kept = GetString(kKeptKey, "");
    Preferences::DeleteAll();
    SetString(kKeptKey, kept, true);
}

void LocalPrefs::Save() { Preferences::Save(); }

void LocalPrefs::SetPlayerId(const std::string& playerId) { _playerId = playerId; }

}  // namespace Tallow
