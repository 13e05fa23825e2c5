#include "client/config/AppSettingsLoader.h"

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
    AppSettingsModel::Instance().LoadFromAppSettings(ReadShippedJson("app_settings.json"));
    AppSettingsModel::Instance().LoadFromDeployment(ReadShippedJson("deployment.json"));
}

}  // namespace Tallow::AppSettingsLoader
