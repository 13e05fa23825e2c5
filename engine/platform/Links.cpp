#include "engine/platform/Links.h"

#include <SDL.h>

#include <utility>

#include "engine/core/Log.h"

namespace Engine {

namespace {
std::vector<std::string> recordedAddresses;
std::string launchLink;
}  // namespace

void Links::Open(const std::string& address) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return recordedAddresses.push_back(address);
    // The desktop's opener would take a leading dash for an option. The address may hold a token: it is not
    // logged.
    if (address.starts_with('-') || SDL_OpenURL(address.c_str()) != 0)
        Log::Warning("An address could not be opened");
}

std::vector<std::string> Links::TakeRecorded() { return std::exchange(recordedAddresses, {}); }

void Links::SetLaunchLink(std::string link) { launchLink = std::move(link); }

std::string Links::TakeLaunchLink() { return std::exchange(launchLink, {}); }

}  // namespace Engine
