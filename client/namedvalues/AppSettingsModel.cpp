#include "client/namedvalues/AppSettingsModel.h"

#include <google/protobuf/util/json_util.h>

#include "client/AppSettings.proto.h"
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/NamedValuesSerializable.h"

namespace Tallow {
namespace {

Brindle::Logging::LogLevel ParseLogLevel(const std::string& name) {
    using enum Brindle::Logging::LogLevel;
    for (const auto level : {Debug, Info, Warn, Super, Exception})
        if (ToString(level) == name) return level;
    return Error;
}

void SetUnlessEmpty(std::string& setting, const std::string& value) {
    if (!value.empty()) setting = value;
}

}  // namespace

AppSettingsModel& AppSettingsModel::Instance() {
    static AppSettingsModel& instance = *new AppSettingsModel;  // never deleted: services may use it at exit
    return instance;
}

void AppSettingsModel::LoadFromAppSettings(std::string_view json) {
    AppSettings settings;
    if (const auto status = google::protobuf::util::JsonStringToMessage(std::string(json), &settings);
        !status.ok()) {
        TallowLog::Error(LogCategory::System,
                         "Error parsing app settings; using defaults\n" + status.ToString());
        return;
    }
    if (settings.HasLogSettings()) DefaultLogLevel = ParseLogLevel(settings.LogSettings().DefaultLogLevel());
    const auto& environment = settings.EnvironmentSettings();
    SetUnlessEmpty(ServerEnvironment, environment.ServerEnvironment());
    SetUnlessEmpty(GameServerBaseUrl, environment.GameServerBaseUrl());
    SetUnlessEmpty(CdnServerBaseUrl, environment.CdnServerBaseUrl());
    SetUnlessEmpty(UnifiedMessagingEnvironment, environment.UnifiedMessagingEnvironment());
    EnableFilePerformanceMetricsProvider =
        settings.DeveloperSettings().EnableFilePerformanceMetricsProvider();
}

void AppSettingsModel::LoadFromDeployment(std::string_view json) {
    try {
        DeploymentStrings = NamedValuesSerializable::FromJson(json)->Strings.Values();
    } catch (const std::exception&) {
        // Don't log the exception's text: it quotes the file, which contains secrets.
        TallowLog::Error(LogCategory::System, "Error parsing the deployment file");
    }
}

}  // namespace Tallow
