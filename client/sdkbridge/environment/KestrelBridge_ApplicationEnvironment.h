/*
 * Gives the game access to application, device and player data held by the SDK, through free
 * functions that return copies. Named getters cover some of the data, and GetParameter looks up
 * the rest by a text key from the constants below. Results that are std::string are empty when the
 * SDK has nothing to return, while GetParameter returns an OptionalText that must be checked
 * before use.
 */
#pragma once

#include <cstdint>
#include <string>

#include "client/sdkbridge/core/KestrelValue.h"

// Asks the SDK about the application and the device, for example for the name of the operating system.
namespace Tallow::KestrelBridge_ApplicationEnvironment {

// The constant is a pointer, so compare it with a received name by its text; == between two such
// pointers compares addresses.
inline constexpr const char* NOTIFICATION_AGE_COMPLIANCE_REFRESHED =
    "kestrel.notification.age_compliance_refreshed";

// Keys for GetParameter, which returns no value if the SDK does not know the key.
inline constexpr const char* KESTREL_PARAMETER_SYSTEM_NAME = "systemName";
// The SDK gets the key exactly as written. The compiler can't catch a misspelt one, which shows up
// only as a missing value.
inline constexpr const char* KESTREL_PARAMETER_SYSTEM_VERSION = "systemVersion";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_MODEL = "deviceModel";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_BRAND = "deviceBrand";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_PRODUCT = "deviceProduct";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_MANUFACTURER = "deviceManufacturer";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_CODENAME = "deviceCodename";
// GetParameter returns only texts, so values that sound like numbers, such as this one, the core
// count or the display size, must be parsed by the caller.
inline constexpr const char* KESTREL_PARAMETER_DEVICE_MEMORY = "deviceMemory";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_ABIS = "deviceAbis";
inline constexpr const char* KESTREL_PARAMETER_PLATFORM = "platform";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_LANGUAGE = "deviceLanguage";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_LOCALE = "deviceLocale";
inline constexpr const char* KESTREL_PARAMETER_COUNTRY_CODE = "countryCode";
inline constexpr const char* KESTREL_PARAMETER_ADVERTISING_ID = "advertisingId";
inline constexpr const char* KESTREL_PARAMETER_DEVICE_ID = "deviceId";
inline constexpr const char* KESTREL_PARAMETER_LIMIT_AD_TRACKING = "limitAdTracking";
inline constexpr const char* KESTREL_PARAMETER_FB_ATTR_ID = "fbAttrId";
inline constexpr const char* KESTREL_PARAMETER_ATTRIBUTION_DATA = "attributionData";
inline constexpr const char* KESTREL_PARAMETER_CPU_CORE_COUNT = "cpuCoreCount";
inline constexpr const char* KESTREL_PARAMETER_CPU_CHIPSET = "cpuChipset";
inline constexpr const char* KESTREL_PARAMETER_DISPLAY_WIDTH = "displayWidth";
inline constexpr const char* KESTREL_PARAMETER_DISPLAY_HEIGHT = "displayHeight";
inline constexpr const char* KESTREL_PARAMETER_DISPLAY_DENSITY = "displayDensity";
inline constexpr const char* KESTREL_PARAMETER_IDFV = "idfv";
inline constexpr const char* KESTREL_PARAMETER_IDFA = "idfa";
// GetIadAttribution returns a bool from an SDK entry of its own, whereas this key gives a text or
// no value.
inline constexpr const char* KESTREL_PARAMETER_IAD_ATTRIBUTION = "iadAttribution";
inline constexpr const char* KESTREL_PARAMETER_IAD_ATTRIBUTION_DETAILS = "iadAttributionDetails";
inline constexpr const char* KESTREL_PARAMETER_ANDROID_ID = "androidId";
inline constexpr const char* KESTREL_PARAMETER_GAID = "gaid";

std::string GetApplicationBundleId();
std::string GetApplicationName();
std::string GetApplicationVersion();
std::string GetApplicationLanguageCode();
// Returns nothing, like the other setters here, so the caller does not learn whether the SDK
// accepted the value.
void SetApplicationLanguageCode(const std::string& languageCode);
// Check for an empty path before adding a file name: "" followed by "/save" would point to the
// root directory.
std::string GetDocumentPath();
std::string GetCachePath();
std::string GetTempPath();
std::string GetCarrier();
std::string GetDeviceString();
// The number comes from the SDK unchanged, and no enum here gives names to its values.
int32_t GetAgeCompliance();
void RefreshAgeCompliance();
// The map is the caller's own copy. Changing it does not reach the SDK; SetPlayerId does that, one
// key at a time.
KestrelTextMap GetPlayerIdMap();
void SetPlayerId(const std::string& key, const std::string& playerId);
std::string GetGameSpecifiedPlayerId();
void SetGameSpecifiedPlayerId(const std::string& playerId);
bool GetIadAttribution();
OptionalText GetParameter(const std::string& paramKey);

}  // namespace Tallow::KestrelBridge_ApplicationEnvironment
