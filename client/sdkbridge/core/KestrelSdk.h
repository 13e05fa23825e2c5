#pragma once

#include <string>

// Starts the SDK, and tells it when the program ends. The program itself has to call these two functions.
namespace Tallow::KestrelSdk {

struct Settings {
    std::string DeviceUserId;  // from Backend::Auth; the player's club lists the player by this id
    std::string ContentFolder;
    std::string ContentServerUrl;
    // Called if the player resolves a persona conflict by keeping a persona other than the current one. Must
    // store the new user id.
    void (*ReplaceDeviceUserId)(const char* userId) = nullptr;
};

// Call it before every boot, once the data path is set.
void Start(const Settings& settings);
// Call it when the program ends.
void NotifyApplicationQuit();

}  // namespace Tallow::KestrelSdk
