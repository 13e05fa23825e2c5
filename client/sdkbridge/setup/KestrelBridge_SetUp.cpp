#include "client/sdkbridge/setup/KestrelBridge_SetUp.h"

#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow {

namespace KestrelBridge_ApplicationConfiguration {

bool GetConfigValue(const std::string& configName, int32_t& value) {
    return sdk.ApplicationConfiguration_getConfigValueInt(configName.c_str(), &value);
}

bool GetConfigValue(const std::string& configName, double& value) {
    return sdk.ApplicationConfiguration_getConfigValueDouble(configName.c_str(), &value);
}

bool GetConfigValue(const std::string& configName, bool& value) {
    KestrelFlag32 flag = 0;
    const bool isFound = sdk.ApplicationConfiguration_getConfigValueBool(configName.c_str(), &flag);
    value = flag != 0;
    return isFound;
}

bool GetConfigValue(const std::string& configName, std::string& value) {
    char* text = nullptr;
    const bool isFound = sdk.ApplicationConfiguration_getConfigValueString(configName.c_str(), &text);
    value = MarshalUtility::ReadText(text);
    return isFound;
}

}  // namespace KestrelBridge_ApplicationConfiguration

void KestrelBridge_ApplicationLifeCycle::NotifyApplicationLaunch(const KestrelTextMap& launchOptions) {
    sdk.ApplicationLifeCycle_notifyApplicationLaunch(MarshalUtility::ConvertDictionaryToMap(launchOptions));
}

void* KestrelBridge_ModuleLoader::LoadPlatformLibrary(const std::string&, std::string& error) {
    error = "Unknown platform";
    return nullptr;
}

std::string KestrelBridge_Utility::GetUTCDateStringFormat(double date) {
    return MarshalUtility::ReadText(sdk.Utility_getUTCDateStringFormat(date));
}

std::string KestrelBridge_Utility::SHA256HashString(const std::string& text) {
    return MarshalUtility::ReadText(sdk.Utility_SHA256HashString(text.c_str()));
}

}  // namespace Tallow
