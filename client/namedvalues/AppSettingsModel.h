#pragma once

#include <string>
#include <string_view>

#include "client/foundation/injection/Object.h"
#include "client/namedvalues/INamedValueService.h"
#include "sim/logging/Logger.h"

namespace Tallow {

// What differs between builds of the client for different environments, with the built-in defaults.
class IAppSettingsModel {
  public:
    Brindle::Logging::LogLevel DefaultLogLevel = Brindle::Logging::LogLevel::Error;
    std::string ServerEnvironment = "prod";
    std::string GameServerBaseUrl = "https://api.grovesiege.example/";
    std::string CdnServerBaseUrl = "https://cdn.grovesiege.example";  // without a slash at its end
    std::string UnifiedMessagingEnvironment = "production";
    bool EnableFilePerformanceMetricsProvider = false;
    NamedValueMap<std::string> DeploymentStrings;  // the keys to outside services, as named strings
};

// The one of the process. Each boot reads the shipped files into it before the injector is built; what they
// leave empty stays as it is, and so does everything if a file cannot be read.
class AppSettingsModel final : public Larkhill::Object, public IAppSettingsModel {
  public:
    static AppSettingsModel& Instance();

    void LoadFromAppSettings(std::string_view json);
    void LoadFromDeployment(std::string_view json);
};

}  // namespace Tallow
