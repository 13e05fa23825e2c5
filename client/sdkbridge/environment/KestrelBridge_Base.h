#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Sets up the SDK as a whole, and returns its version, its components and the servers that it uses.
namespace Tallow::KestrelBridge_Base {

// The servers that the SDK talks to.
enum class KestrelConfiguration : int32_t {
    CONFIGURATION_UNKNOWN,
    CONFIGURATION_INTEGRATION,
    CONFIGURATION_STAGE,
    CONFIGURATION_LIVE,
    CONFIGURATION_CUSTOMIZED,
};

void SetupKestrel();
void TeardownKestrel();
std::vector<std::string> GetComponentList();
KestrelConfiguration GetConfiguration();
std::string ConfigurationToName(KestrelConfiguration configuration);
KestrelConfiguration ConfigurationFromName(const std::string& name);
std::string GetSdkVersion();
std::string GetReleaseVersion();

}  // namespace Tallow::KestrelBridge_Base
