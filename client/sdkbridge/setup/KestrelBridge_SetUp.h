#pragma once

#include <cstdint>
#include <string>

#include "client/sdkbridge/core/KestrelValue.h"

// Configures the SDK, and tells it about the application's life cycle. Most of these functions do nothing,
// because on this platform, KestrelSdk::Start configures the SDK.
namespace Tallow {

namespace KestrelBridge_ApplicationConfiguration {

inline constexpr const char* KESTREL_CONFIG_APP_BUNDLE_ID = "ApplicationBundleId";
inline constexpr const char* KESTREL_CONFIG_APP_NAME = "ApplicationName";
inline constexpr const char* KESTREL_CONFIG_APP_VERSION = "ApplicationVersion";
inline constexpr const char* KESTREL_CONFIG_SERVER_ENV = "KestrelConfiguration";
inline constexpr const char* KESTREL_CONFIG_RELEASE_TYPE = "ReleaseType";
inline constexpr const char* KESTREL_CONFIG_BEACON_LINT_LEVEL = "KestrelBeaconLintLevel";
inline constexpr const char* KESTREL_CONFIG_LAGOON_API_VERSION = "KestrelLagoonAPIVersion";
inline constexpr const char* KESTREL_CONFIG_PLATFORM_OVERRIDE = "KestrelPlatformOverride";
inline constexpr const char* KESTREL_CONFIG_COMPANY_NAME = "CompanyName";
inline constexpr const char* KESTREL_CONFIG_DEFAULT_TRACKING_ENABLE_FLAG = "DefaultTrackingEnableFlag";
inline constexpr const char* KESTREL_CONFIG_DEFAULT_TRACKING_POST_FLAG = "KestrelDefaultTrackingPostFlag";
inline constexpr const char* KESTREL_CONFIG_STORAGE_PATH = "StoragePath";
inline constexpr const char* KESTREL_CONFIG_LOG_LEVEL = "LogLevel";
inline constexpr const char* KESTREL_CONFIG_LOG_FILE = "LogFile";
inline constexpr const char* KESTREL_CONFIG_LOG_MAX_FILE_SIZE = "LogMaxFileSize";

inline void LoadConfig([[maybe_unused]] const std::string& jsonString) {}

// These functions read a setting of the SDK into `value`. They return false if there is no such setting.
bool GetConfigValue(const std::string& configName, int32_t& value);
bool GetConfigValue(const std::string& configName, double& value);
bool GetConfigValue(const std::string& configName, bool& value);
bool GetConfigValue(const std::string& configName, std::string& value);

}  // namespace KestrelBridge_ApplicationConfiguration

namespace KestrelBridge_ApplicationLifeCycle {

void NotifyApplicationLaunch(const KestrelTextMap& launchOptions = {});
inline void NotifyApplicationSuspend() {}
inline void NotifyApplicationResume() {}
inline void NotifyApplicationQuit() {}

}  // namespace KestrelBridge_ApplicationLifeCycle

namespace KestrelBridge_ModuleLoader {

// Always fails, because the SDK's libraries are linked into the program.
void* LoadPlatformLibrary(const std::string& libraryName, std::string& error);
inline void LoadBase() {}
inline void LoadTracking2() {}
inline void LoadSocialConnector() {}
inline void LoadKeystone2() {}
inline void LoadMessaging() {}
inline void LoadFriends2() {}
inline void LoadLagoon() {}

}  // namespace KestrelBridge_ModuleLoader

namespace KestrelBridge_Utility {

std::string GetUTCDateStringFormat(double date);
std::string SHA256HashString(const std::string& text);

}  // namespace KestrelBridge_Utility

// Constants for the SDK's notices: their names, and keys and values that they contain.
namespace KestrelBridge_Global {

inline constexpr const char* KESTREL_ID = "Kestrel";
inline constexpr const char* KESTREL_DOMAIN = "com.vantor.kestrel";

inline constexpr const char* NOTIFICATION_NETWORK_STATUS_CHANGE = "kestrel.notification.networkStatusChange";
inline constexpr const char* NOTIFICATION_LANGUAGE_CHANGE = "kestrel.notification.languageChange";
inline constexpr const char* NOTIFICATION_LOGIN_STATUS_CHANGE = "kestrel.notification.loginStatusChange";
inline constexpr const char* NOTIFICATION_PUSHRELAY_SETUP_COMPLETE =
    "kestrel.pushrelay.componentSetupComplete";
inline constexpr const char* NOTIFICATION_IDENTITY_AUTHENTICATION_UPDATE =
    "kestrel.notification.identity.authentication.update";
inline constexpr const char* NOTIFICATION_IDENTITY_PID_INFO_UPDATE =
    "kestrel.notification.identity.authenticator.pid.info.update";
inline constexpr const char* NOTIFICATION_IDENTITY_PERSONA_INFO_UPDATE =
    "kestrel.notification.identity.authenticator.persona.info.update";
inline constexpr const char* NOTIFICATION_IDENTITY_USER_INFO_UPDATE =
    "kestrel.notification.identity.authenticator.user.info.update";
inline constexpr const char* NOTIFICATION_IDENTITY_MAIN_AUTHENTICATOR_CHANGE =
    "kestrel.notification.identity.main.authenticator.change";

inline constexpr const char* DICTIONARY_KEY_ERROR_CODE = "code";
inline constexpr const char* DICTIONARY_KEY_REASON_STRING = "reason";
inline constexpr const char* DICTIONARY_KEY_ERROR_DOMAIN = "domain";
inline constexpr const char* DICTIONARY_KEY_CAUSE_ERROR = "cause";
inline constexpr const char* DICTIONARY_KEY_RESULT_BOOLEAN = "result";
inline constexpr const char* DICTIONARY_KEY_ERROR_OBJECT = "error";
inline constexpr const char* DICTIONARY_KEY_STATE_STRING = "state";
inline constexpr const char* DICTIONARY_KEY_STATUS_STRING = "status";
inline constexpr const char* DICTIONARY_KEY_MODE_STRING = "mode";
inline constexpr const char* DICTIONARY_VALUE_RESULT_SUCCESS = "1";
inline constexpr const char* DICTIONARY_VALUE_RESULT_FAILURE = "0";

inline constexpr const char* AUTHENTICATOR_ANONYMOUS = "anonymous";
inline constexpr const char* AUTHENTICATOR_FACEBOOK = "facebook";
inline constexpr const char* AUTHENTICATOR_VANTOR = "vantor";
inline constexpr const char* IDENTITY_DICTIONARY_KEY_AUTHENTICATOR_ID = "authenticatorId";
inline constexpr const char* IDENTITY_DICTIONARY_KEY_PIDMAP_ID = "pidMapId";

}  // namespace KestrelBridge_Global

}  // namespace Tallow
