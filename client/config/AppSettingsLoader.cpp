#include "client/config/AppSettingsLoader.h"

#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "engine/platform/GameFolder.h"

namespace Tallow::AppSettingsLoader {

namespace {

std::string ReadShippedJson(const std::string& file) {
    try {
        return Engine::GameFolder::Read(file);
    } catch (const std::exception& failure) {
        TallowLog::Error(LogCategory::System, "Error loading '" + file + "': " + failure.what());
        return "{}";
    }
}

}  // namespace

void LoadFromStreamingAssets() {
    Larkhill::Metrics::Start("Boot/AppSettingsLoader.SendWebRequest");
    const std::string settings = ReadShippedJson("app_settings.json");
    const std::string deployment = ReadShippedJson("deployment.json");
    Larkhill::Metrics::End("Boot/AppSettingsLoader.SendWebRequest");

    Larkhill::Metrics::Start("Boot/AppSettingsLoader.Parse");
    AppSettingsModel::Instance().LoadFromAppSettings(settings);
    AppSettingsModel::Instance().LoadFromDeployment(deployment);
    Larkhill::Metrics::End("Boot/AppSettingsLoader.Parse");
}

}  // namespace Tallow::AppSettingsLoader
