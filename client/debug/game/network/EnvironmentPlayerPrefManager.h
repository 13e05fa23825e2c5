#pragma once

#include <string>

// The addresses that a developer has set on this device for the game server and for downloads. The
// client does not use them.
namespace Tallow::EnvironmentPlayerPrefManager {

bool UseCustomServerUrl();
std::string GetCustomServerUrl();  // the built-in address if none is set
void SetCustomServerUrl(const std::string& url);

bool UseCustomCdnUrl();
std::string GetCustomCdnUrl();
void SetCustomCdnUrl(const std::string& url);

std::string GetLastSelectedStream();
void SetLastStreamSelection(const std::string& stream);

void ClearCustomDevicePrefs();

}  // namespace Tallow::EnvironmentPlayerPrefManager
