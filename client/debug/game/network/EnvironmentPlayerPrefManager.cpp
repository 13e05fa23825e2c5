#include "client/debug/game/network/EnvironmentPlayerPrefManager.h"

#include "client/namedvalues/AppSettingsModel.h"
#include "engine/platform/Preferences.h"

namespace Tallow::EnvironmentPlayerPrefManager {

namespace {

// An address, and the flag that says whether it counts.
struct CustomUrl {
    const char *useKey, *urlKey;
    std::string IAppSettingsModel::*setting;

    std::string Default() const { return IAppSettingsModel().*setting; }
    bool IsUsed() const { return Engine::Preferences::GetInt(useKey) != 0; }
    std::string Get() const { return IsUsed() ? Engine::Preferences::GetText(urlKey) : Default(); }
    void Set(bool isUsed, const std::string& url) const {
        Engine::Preferences::SetInt(useKey, isUsed);
        Engine::Preferences::SetText(urlKey, url);
    }
};

constexpr CustomUrl kServer{"UseCustomBaseServerUrl", "CustomBaseServerUrl",
                            &IAppSettingsModel::GameServerBaseUrl};
constexpr CustomUrl kCdn{"UseCustomCdn", "CustomCdn", &IAppSettingsModel::CdnServerBaseUrl};
constexpr const char *kStreamKey = "LastSelectedStreamKey", *kDefaultStream = "autodetect";

}  // namespace

bool UseCustomServerUrl() { return kServer.IsUsed(); }
std::string GetCustomServerUrl() { return kServer.Get(); }
void SetCustomServerUrl(const std::string& url) { kServer.Set(true, url); }

bool UseCustomCdnUrl() { return kCdn.IsUsed(); }
std::string GetCustomCdnUrl() { return kCdn.Get(); }
void SetCustomCdnUrl(const std::string& url) { kCdn.Set(true, url); }

std::string GetLastSelectedStream() {
    const std::string stream = Engine::Preferences::GetText(kStreamKey);
    return stream.empty() ? kDefaultStream : stream;
}

void SetLastStreamSelection(const std::string& stream) { Engine::Preferences::SetText(kStreamKey, stream); }

void ClearCustomDevicePrefs() {
    for (const CustomUrl& url : {kServer, kCdn})
        url.Set(false, url.Default());
    SetLastStreamSelection(kDefaultStream);
}

}  // namespace Tallow::EnvironmentPlayerPrefManager
