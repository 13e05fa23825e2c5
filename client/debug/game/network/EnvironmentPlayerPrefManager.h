#pragma once

#include <string>

// Other addresses of the game server and of the content, which a developer has chosen on this device.
namespace Tallow::EnvironmentPlayerPrefManager {

bool UseCustomServerUrl();
std::string GetCustomServerUrl();  // the built-in one while none is chosen
void SetCustomServerUrl(const std::string& url);

bool UseCustomCdnUrl();
std::string GetCustomCdnUrl();
void SetCustomCdnUrl(const std::string& url);

std::string GetLastSelectedStream();
void SetLastStreamSelection(const std::string& stream);

void ClearCustomDevicePrefs();

}  // namespace Tallow::EnvironmentPlayerPrefManager
