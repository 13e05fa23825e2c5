#pragma once

#include <string>
#include <string_view>

#include "client/foundation/injection/Object.h"
#include "client/namedvalues/INamedValueService.h"
#include "sim/logging/Logger.h"

namespace Tallow {

// The settings that depend on the environment for which the client is built, with their built-in defaults.
class IAppSettingsModel {
  public:
    Brindle::Logging::LogLevel DefaultLogLevel = Brindle::Logging::LogLevel::Error;
    std::string ServerEnvironment = "prod";
    std::string GameServerBaseUrl = "https://api.grovesiege.example/";
    std::string CdnServerBaseUrl = "https://cdn.grovesiege.example";  // without a slash at its end
    std::string UnifiedMessagingEnvironment = "production";
    bool EnableFilePerformanceMetricsProvider = false;
    NamedValueMap<std::string> DeploymentStrings;  // named strings, such as API keys for outside services
};

// The settings with which the app was shipped. There is only one instance in the process, and each boot reads
// the shipped files into it before the injector is built. An empty string in "app_settings.json" leaves its
// setting unchanged, except that an empty log level means Error. A file that cannot be parsed changes
// nothing.
class AppSettingsModel final : public Larkhill::Object, public IAppSettingsModel {
  public:
    static AppSettingsModel& Instance();

    void LoadFromAppSettings(std::string_view json);
    void LoadFromDeployment(std::string_view json);
};

}  // namespace Tallow
