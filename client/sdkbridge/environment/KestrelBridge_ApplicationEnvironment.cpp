/*
 * Forwards each function to one entry of `sdk` and keeps no state of its own. Texts go in as
 * pointers into the caller's strings, so they are valid only during the call and end at the first
 * zero byte. Texts that come back belong to the bridge, and ReadText or ReadOptionalText copies
 * and frees them.
 */
#include "client/sdkbridge/environment/KestrelBridge_ApplicationEnvironment.h"

#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow::KestrelBridge_ApplicationEnvironment {

using namespace MarshalUtility;

std::string GetApplicationBundleId() { return ReadText(sdk.ApplicationEnvironment_getApplicationBundleId()); }
std::string GetApplicationName() { return ReadText(sdk.ApplicationEnvironment_getApplicationName()); }
std::string GetApplicationVersion() { return ReadText(sdk.ApplicationEnvironment_getApplicationVersion()); }
std::string GetApplicationLanguageCode() {
    return ReadText(sdk.ApplicationEnvironment_getApplicationLanguageCode());
}
void SetApplicationLanguageCode(const std::string& languageCode) {
    sdk.ApplicationEnvironment_setApplicationLanguageCode(languageCode.c_str());
}
std::string GetDocumentPath() { return ReadText(sdk.ApplicationEnvironment_getDocumentPath()); }
std::string GetCachePath() { return ReadText(sdk.ApplicationEnvironment_getCachePath()); }
std::string GetTempPath() { return ReadText(sdk.ApplicationEnvironment_getTempPath()); }
std::string GetCarrier() { return ReadText(sdk.ApplicationEnvironment_getCarrier()); }
std::string GetDeviceString() { return ReadText(sdk.ApplicationEnvironment_getDeviceString()); }
int32_t GetAgeCompliance() { return sdk.ApplicationEnvironment_getAgeCompliance(); }
void RefreshAgeCompliance() { sdk.ApplicationEnvironment_refreshAgeCompliance(); }
// The arrays and the texts belong to the bridge here; CallbackParam would leak the texts. A null
// or repeated key throws, so the caller never gets part of a map.
KestrelTextMap GetPlayerIdMap() {
    return ConvertMapToDictionary(sdk.ApplicationEnvironment_getPlayerIdMap(), MarshalType::ReturnValue);
}
void SetPlayerId(const std::string& key, const std::string& playerId) {
    sdk.ApplicationEnvironment_setPlayerId(key.c_str(), playerId.c_str());
}
// ReadText turns null into an empty text, so the caller can't tell a missing id from an empty one.
std::string GetGameSpecifiedPlayerId() {
    return ReadText(sdk.ApplicationEnvironment_getGameSpecifiedPlayerId());
}
void SetGameSpecifiedPlayerId(const std::string& playerId) {
    sdk.ApplicationEnvironment_setGameSpecifiedPlayerId(playerId.c_str());
}
bool GetIadAttribution() { return sdk.ApplicationEnvironment_getIadAttribution(); }
// Unlike the getters above, this keeps null apart from an empty text, so a key without a value
// differs from one whose value is empty.
OptionalText GetParameter(const std::string& paramKey) {
    return ReadOptionalText(sdk.ApplicationEnvironment_getParameter(paramKey.c_str()));
}

}  // namespace Tallow::KestrelBridge_ApplicationEnvironment
