#pragma once

namespace Tallow::AppSettingsLoader {

// Reads the shipped "app_settings.json" and "deployment.json" into the AppSettingsModel: at each boot, before
// the injector is built. What is missing or wrong is logged.
void LoadFromStreamingAssets();

}  // namespace Tallow::AppSettingsLoader
