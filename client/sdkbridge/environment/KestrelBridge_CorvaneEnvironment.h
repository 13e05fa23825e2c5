/*
 * Declares getters for ids, server addresses and the state of the SDK's environment data, and two
 * calls that change or update that data. The getters return plain values, while SetServerUrl and
 * CheckAndInitiateCorvaneEnvironmentUpdate return a KestrelErrorHandle. The constants name the
 * server keys and the notifications.
 */
#pragma once

#include <cstdint>
#include <string>

#include "client/sdkbridge/core/KestrelBridge_Error.h"

// Returns the data that the SDK gets from its servers when it starts, such as the addresses of other servers.
namespace Tallow::KestrelBridge_CorvaneEnvironment {

// These are meant for the `key` parameter of SetServerUrl and GetServerUrlWithKey, which take any
// text, so a wrong key still compiles.
inline constexpr const char* SERVER_URL_KEY_CORVANE_DRM = "corvane.drm";
inline constexpr const char* SERVER_URL_KEY_CORVANE_PRODUCT = "corvane.product";
inline constexpr const char* SERVER_URL_KEY_CORVANE_TRACKING = "corvane.tracking";
inline constexpr const char* SERVER_URL_KEY_CORVANE_USER = "corvane.user";
inline constexpr const char* SERVER_URL_KEY_CORVANE_S2S = "corvane.s2s";
// This and the next four are names of notifications, not keys for GetServerUrlWithKey.
inline constexpr const char* CORVANE_ENVIRONMENT_NOTIFICATION_STARTUP_REQUESTS_STARTED =
    "kestrel.environment.notification.startup_requests_started";
inline constexpr const char* CORVANE_ENVIRONMENT_NOTIFICATION_STARTUP_REQUESTS_FINISHED =
    "kestrel.environment.notification.startup_requests_finished";
inline constexpr const char* CORVANE_ENVIRONMENT_NOTIFICATION_STARTUP_ENVIRONMENT_DATA_CHANGED =
    "kestrel.environment.notification.startup_environment_data_changed";
inline constexpr const char* CORVANE_ENVIRONMENT_NOTIFICATION_APP_VERSION_CHECK_FINISHED =
    "kestrel.environment.notification.app_version_check_finished";
inline constexpr const char* CORVANE_ENVIRONMENT_NOTIFICATION_RESTORED_FROM_PERSISTENT =
    "kestrel.environment.notification.restored_from_persistent";

enum class NetworkConnectionType : int32_t {
    NETWORK_CONNECTION_UNKNOWN,
    NETWORK_CONNECTION_NONE,
    NETWORK_CONNECTION_WIFI,
    NETWORK_CONNECTION_WIRELESS,
};

// The SDK's number is cast to this type, so the order matters: 0 is OK, 1 recommended and 2
// required. An enumerator inserted in the middle would change the meaning of those after it.
enum class CorvaneAppVersionCheckResult : int32_t {
    CORVANE_APP_VERSION_OK,
    CORVANE_APP_VERSION_UPDATE_RECOMMENDED,
    CORVANE_APP_VERSION_UPDATE_REQUIRED,
};

std::string GetVantorDeviceId();
std::string GetCorvaneId();
std::string GetSellId();
std::string GetProductId();
std::string GetVantorHardwareId();
KestrelErrorHandle SetServerUrl(const std::string& key, const std::string& url);
// An empty text can mean that the SDK returned null, so check it before using it as an address.
std::string GetServerUrlWithKey(const std::string& key);
CorvaneAppVersionCheckResult GetLatestAppVersionCheckResult();
bool IsDataAvailable();
bool IsUpdateInProgress();
KestrelErrorHandle CheckAndInitiateCorvaneEnvironmentUpdate();

}  // namespace Tallow::KestrelBridge_CorvaneEnvironment
