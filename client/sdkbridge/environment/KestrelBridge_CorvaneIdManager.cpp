/*
 * Forwards each function to one entry of `sdk`; ids are copied and freed by ReadText, and the
 * errors of Login and Logout are wrapped in handles.
 */
#include "client/sdkbridge/environment/KestrelBridge_CorvaneIdManager.h"

#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow::KestrelBridge_CorvaneIdManager {

using namespace MarshalUtility;

// Uses a different SDK entry from the function of the same name in
// KestrelBridge_CorvaneEnvironment.
std::string GetCorvaneId() { return ReadText(sdk.CorvaneIdManager_getCorvaneId()); }
std::string GetAnonymousCorvaneId() { return ReadText(sdk.CorvaneIdManager_getAnonymousCorvaneId()); }
// Both parameters are texts, so the compiler won't notice if they are swapped.
KestrelErrorHandle Login(const std::string& userCorvaneId, const std::string& authenticatorIdentifier) {
    return KestrelBridge_Error::Wrap(
        sdk.CorvaneIdManager_login(userCorvaneId.c_str(), authenticatorIdentifier.c_str()));
}
KestrelErrorHandle Logout(const std::string& authenticatorIdentifier) {
    return KestrelBridge_Error::Wrap(sdk.CorvaneIdManager_logout(authenticatorIdentifier.c_str()));
}

}  // namespace Tallow::KestrelBridge_CorvaneIdManager
