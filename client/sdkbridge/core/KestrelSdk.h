#pragma once

#include <string>

// The two calls that the program itself makes.
namespace Tallow::KestrelSdk {

struct Settings {
    std::string DeviceUserId;  // the backend's, or the player would be a stranger in their own club
    std::string ContentFolder;
    std::string ContentServerUrl;
    void (*ReplaceDeviceUserId)(const char* userId) = nullptr;  // a conflict has kept another persona
};

// Before every boot, once the data path is set.
void Start(const Settings& settings);
// When the program ends.
void NotifyApplicationQuit();

}  // namespace Tallow::KestrelSdk
