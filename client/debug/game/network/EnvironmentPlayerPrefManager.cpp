#include "client/debug/game/network/EnvironmentPlayerPrefManager.h"

#include "client/foundation/preferences/Preferences.h"
#include "client/namedvalues/AppSettingsModel.h"

namespace Tallow::EnvironmentPlayerPrefManager {

namespace {

// An address that a developer can set on this device. The preference `urlKey` contains the address, and
// `useKey` tells whether it is used. If it is not, the built-in default of `setting` is used.
struct CustomUrl {
    const char *useKey, *urlKey;
    std::string IAppSettingsModel::* setting;

    std::string Default() const { return IAppSettingsModel().*setting; }
    bool IsUsed() const { return Preferences::GetInt(useKey) != 0; }
    std::string Get() const { return IsUsed() ? Preferences::GetText(urlKey) : Default(); }
    void Set(bool isUsed, const std::string& url) const {
        Preferences::SetInt(useKey, isUsed);
        Preferences::SetText(urlKey, url);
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
    const std::string stream = Preferences::GetText(kStreamKey);
    return stream.empty() ? kDefaultStream : stream;
}

void SetLastStreamSelection(const std::string& stream) { Preferences::SetText(kStreamKey, stream); }

void ClearCustomDevicePrefs() {
    for (const CustomUrl& url : {kServer, kCdn})
        url.Set(false, url.Default());
    SetLastStreamSelection(kDefaultStream);
}

}  // namespace Tallow::EnvironmentPlayerPrefManager
