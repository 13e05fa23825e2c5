#pragma once

namespace Tallow::AppSettingsLoader {

// Reads the shipped "app_settings.json" and "deployment.json" into the AppSettingsModel. Call it at each
// boot, before the injector is built. A file that is missing or cannot be parsed is logged as an error.
void LoadFromStreamingAssets();

}  // namespace Tallow::AppSettingsLoader
