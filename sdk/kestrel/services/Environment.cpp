#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/services/Device.h"

namespace Kestrel {

namespace {

constexpr const char* kSdkVersion = "1.0";
constexpr const char* kSellId = "1";
constexpr const char* kProductId = "1";
constexpr const char* kConfigurationNames[] = {"unknown", "integration", "stage", "live", "customized"};
constexpr int32_t kConfigurationLive = 3;
constexpr int32_t kStatusOk = 3;

struct Environment {
    Environment() {
        StateFile::Load("environment",
                        [this](const nlohmann::json& kept) { kept.at("playerIds").get_to(playerIds); });
    }
    void Save() const { StateFile::Save("environment", {{"playerIds", playerIds}}); }

    Settings settings = Started();
    std::map<std::string, std::string> playerIds;
    std::map<std::string, std::string> serverUrls;
    std::string languageCode = *Device::Parameter("deviceLanguage");

    // The user that is logged in to the SDK's servers, and the authenticator of the login. At first, this is the
    // device's user, without an authenticator.
    std::string corvaneId = settings.deviceUserId, authenticator;

    // OK even without a network, because the game's server is on this machine.
    int32_t networkStatus = kStatusOk;
    bool isWifi = true;
};

std::optional<std::string> FindEntryOf(const std::map<std::string, std::string>& map, const char* key) {
    const auto found = map.find(Text(key));
    return found != map.end() ? std::optional(found->second) : std::nullopt;
}

char* NewSetting(std::string Settings::* setting, const char* ending = "") {
    return NewText(Use<Environment>()->settings.*setting + ending);
}

KestrelNativeError* NewCorvaneIdError(int32_t code, const char* reason) {
    return NewError(code, reason, "CorvaneIdManagerError");
}

void ChangeCorvaneId(std::string id, std::string authenticator) {
    const auto environment = Use<Environment>();
    environment->corvaneId = std::move(id);
    environment->authenticator = std::move(authenticator);
    PostNotice("kestrel.corvaneidmanager.notification.corvane_id_changed");
}

}  // namespace

void Control::SetNetwork(int32_t status, bool isWifi) {
    const auto environment = Use<Environment>();
    environment->networkStatus = status;
    environment->isWifi = isWifi;
    PostNotice("kestrel.notification.networkStatusChange");
}

extern "C" {

// Always returns false, because the SDK's stand-in has no configuration values. Needs a definition, because
// Unimplemented, which answers for undefined functions, would take the `char**` for an array of strings and
// free it.
KestrelFlag8 KestrelBridge_ApplicationConfiguration_getConfigValueString(const char*, char**) {
    return false;
}

// ---- The SDK as a whole

char** KestrelBridge_Base_getComponentList() {
    return NewTexts({"environment", "network", "log", "ageCompliance"});
}
int32_t KestrelBridge_Base_getConfiguration() { return kConfigurationLive; }
char* KestrelBridge_Base_getSdkVersion() { return NewText(kSdkVersion); }
char* KestrelBridge_Base_getReleaseVersion() { return NewText(kSdkVersion); }

char* KestrelBridge_Base_configurationToName(int32_t configuration) {
    const bool isKnown = configuration >= 0 && configuration < std::ssize(kConfigurationNames);
    return NewText(kConfigurationNames[isKnown ? configuration : 0]);
}

int32_t KestrelBridge_Base_configurationFromName(const char* name) {
    for (int32_t configuration = 0; configuration < std::ssize(kConfigurationNames); ++configuration)
        if (Text(name) == kConfigurationNames[configuration]) return configuration;
    return 0;
}

// ---- The application

char* KestrelBridge_ApplicationEnvironment_getApplicationBundleId() {
    return NewSetting(&Settings::bundleId);
}
char* KestrelBridge_ApplicationEnvironment_getApplicationName() {
    return NewSetting(&Settings::applicationName);
}
char* KestrelBridge_ApplicationEnvironment_getApplicationVersion() {
    return NewSetting(&Settings::applicationVersion);
}
char* KestrelBridge_ApplicationEnvironment_getDocumentPath() { return NewSetting(&Settings::folder); }
char* KestrelBridge_ApplicationEnvironment_getCachePath() { return NewSetting(&Settings::folder, "/cache"); }
char* KestrelBridge_ApplicationEnvironment_getTempPath() { return NewSetting(&Settings::folder, "/temp"); }

char* KestrelBridge_ApplicationEnvironment_getApplicationLanguageCode() {
    return NewText(Use<Environment>()->languageCode);
}
void KestrelBridge_ApplicationEnvironment_setApplicationLanguageCode(const char* code) {
    Use<Environment>()->languageCode = Text(code);
}

char* KestrelBridge_ApplicationEnvironment_getDeviceString() {
    return NewTextOrNull(Device::Parameter("deviceModel"));
}

char* KestrelBridge_ApplicationEnvironment_getParameter(const char* key) {
    return Text(key) == "deviceId" ? NewSetting(&Settings::deviceUserId)
                                   : NewTextOrNull(Device::Parameter(Text(key)));
}

KestrelBridge_Map KestrelBridge_ApplicationEnvironment_getPlayerIdMap() {
    return NewMap(Use<Environment>()->playerIds);
}

void KestrelBridge_ApplicationEnvironment_setPlayerId(const char* key, const char* playerId) {
    const auto environment = Use<Environment>();
    environment->playerIds[Text(key)] = Text(playerId);
    TryToSave(environment.state);
}

char* KestrelBridge_ApplicationEnvironment_getGameSpecifiedPlayerId() {
    return NewTextOrNull(FindEntryOf(Use<Environment>()->playerIds, "game"));
}

void KestrelBridge_ApplicationEnvironment_setGameSpecifiedPlayerId(const char* playerId) {
    KestrelBridge_ApplicationEnvironment_setPlayerId("game", playerId);
}

// ---- The SDK's servers, which are always ready

char* KestrelBridge_CorvaneEnvironment_getVantorDeviceId() { return NewSetting(&Settings::deviceUserId); }
char* KestrelBridge_CorvaneEnvironment_getVantorHardwareId() { return NewSetting(&Settings::deviceUserId); }
char* KestrelBridge_CorvaneEnvironment_getCorvaneId() { return NewSetting(&Settings::deviceUserId); }
char* KestrelBridge_CorvaneEnvironment_getSellId() { return NewText(kSellId); }
char* KestrelBridge_CorvaneEnvironment_getProductId() { return NewText(kProductId); }
KestrelFlag8 KestrelBridge_CorvaneEnvironment_isDataAvailable() { return true; }

KestrelNativeError* KestrelBridge_CorvaneEnvironment_setServerUrl(const char* key, const char* url) {
    if (KestrelNativeError* failure = TakeScriptedFailure(__func__)) return failure;
    Use<Environment>()->serverUrls[Text(key)] = Text(url);
    return nullptr;
}

char* KestrelBridge_CorvaneEnvironment_getServerUrlWithKey(const char* key) {
    return NewTextOrNull(FindEntryOf(Use<Environment>()->serverUrls, key));
}

KestrelNativeError* KestrelBridge_CorvaneEnvironment_checkAndInitiateCorvaneEnvironmentUpdate() {
    if (KestrelNativeError* failure = TakeScriptedFailure(__func__)) return failure;
    PostNotice("kestrel.environment.notification.startup_requests_started");
    PostNotice("kestrel.environment.notification.startup_requests_finished", R"({"result":"1"})");
    return nullptr;
}

char* KestrelBridge_CorvaneIdManager_getCorvaneId() { return NewText(Use<Environment>()->corvaneId); }
char* KestrelBridge_CorvaneIdManager_getAnonymousCorvaneId() { return NewSetting(&Settings::deviceUserId); }

KestrelNativeError* KestrelBridge_CorvaneIdManager_login(const char* corvaneId, const char* authenticator) {
    if (KestrelNativeError* failure = TakeScriptedFailure(__func__)) return failure;
    const auto environment = Use<Environment>();
    if (!environment->authenticator.empty()) return NewCorvaneIdError(5001, "Somebody is logged in already");
    if (Text(corvaneId).empty()) return NewCorvaneIdError(5002, "The id is empty");
    if (Text(authenticator).empty()) return NewCorvaneIdError(5003, "The authenticator is missing");
    ChangeCorvaneId(corvaneId, authenticator);
    return nullptr;
}

KestrelNativeError* KestrelBridge_CorvaneIdManager_logout(const char* authenticator) {
    if (KestrelNativeError* failure = TakeScriptedFailure(__func__)) return failure;
    const auto environment = Use<Environment>();
    if (environment->authenticator.empty()) return NewCorvaneIdError(5001, "Nobody is logged in");
    if (environment->authenticator != Text(authenticator))
        return NewCorvaneIdError(5000, "The login was by another authenticator");
    ChangeCorvaneId(environment->settings.deviceUserId, "");
    return nullptr;
}

// ---- The network

int32_t KestrelBridge_Network_getNetworkStatus() { return Use<Environment>()->networkStatus; }
KestrelFlag8 KestrelBridge_Network_isNetworkWifi() { return Use<Environment>()->isWifi; }
}

}  // namespace Kestrel
