/*
 * Forwards each function to one entry of `sdk` and holds no data itself, so a getter asks the SDK
 * anew at every call. Texts are copied and freed by ReadText, which turns null into empty.
 */
#include "client/sdkbridge/environment/KestrelBridge_CorvaneEnvironment.h"

#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow::KestrelBridge_CorvaneEnvironment {

using namespace MarshalUtility;

std::string GetVantorDeviceId() { return ReadText(sdk.CorvaneEnvironment_getVantorDeviceId()); }
std::string GetCorvaneId() { return ReadText(sdk.CorvaneEnvironment_getCorvaneId()); }
std::string GetSellId() { return ReadText(sdk.CorvaneEnvironment_getSellId()); }
std::string GetProductId() { return ReadText(sdk.CorvaneEnvironment_getProductId()); }
std::string GetVantorHardwareId() { return ReadText(sdk.CorvaneEnvironment_getVantorHardwareId()); }
// The outcome comes back only in the KestrelErrorHandle, so a caller that drops the result also
// loses the error.
KestrelErrorHandle SetServerUrl(const std::string& key, const std::string& url) {
    return KestrelBridge_Error::Wrap(sdk.CorvaneEnvironment_setServerUrl(key.c_str(), url.c_str()));
}
std::string GetServerUrlWithKey(const std::string& key) {
    return ReadText(sdk.CorvaneEnvironment_getServerUrlWithKey(key.c_str()));
}
// The SDK's number is cast without a range check, so it must have the same meaning as the
// enumerator at that position in the header.
CorvaneAppVersionCheckResult GetLatestAppVersionCheckResult() {
    return CorvaneAppVersionCheckResult(sdk.CorvaneEnvironment_getLatestAppVersionCheckResult());
}
bool IsDataAvailable() { return sdk.CorvaneEnvironment_isDataAvailable(); }
bool IsUpdateInProgress() { return sdk.CorvaneEnvironment_isUpdateInProgress(); }
// Returns the SDK's error, not the new data; IsUpdateInProgress and IsDataAvailable ask about the
// state separately.
KestrelErrorHandle CheckAndInitiateCorvaneEnvironmentUpdate() {
    return KestrelBridge_Error::Wrap(sdk.CorvaneEnvironment_checkAndInitiateCorvaneEnvironmentUpdate());
}

}  // namespace Tallow::KestrelBridge_CorvaneEnvironment
