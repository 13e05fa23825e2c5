/*
 * Forwards each function to one entry of `sdk`, converting texts, the component list and the
 * configuration number on the way.
 */
#include "client/sdkbridge/environment/KestrelBridge_Base.h"

#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow::KestrelBridge_Base {

using namespace MarshalUtility;

void SetupKestrel() { sdk.Base_setupKestrel(); }
void TeardownKestrel() { sdk.Base_teardownKestrel(); }
std::vector<std::string> GetComponentList() {
    // ReturnValue frees the array and its texts; a null array gives an empty list.
    return ConvertPtrToStringArray(sdk.Base_getComponentList(), MarshalType::ReturnValue);
}
// The cast does not check the range. A number without an enumerator, such as 7, is kept as it is,
// so a switch over the result needs a default case.
KestrelConfiguration GetConfiguration() { return KestrelConfiguration(sdk.Base_getConfiguration()); }
std::string ConfigurationToName(KestrelConfiguration configuration) {
    return ReadText(sdk.Base_configurationToName(int32_t(configuration)));
}
KestrelConfiguration ConfigurationFromName(const std::string& name) {
    return KestrelConfiguration(sdk.Base_configurationFromName(name.c_str()));
}
std::string GetSdkVersion() { return ReadText(sdk.Base_getSdkVersion()); }
std::string GetReleaseVersion() { return ReadText(sdk.Base_getReleaseVersion()); }

}  // namespace Tallow::KestrelBridge_Base
