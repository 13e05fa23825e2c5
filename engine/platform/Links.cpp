#include "engine/platform/Links.h"

#include <SDL.h>

#include <filesystem>
#include <optional>
#include <utility>

#include "engine/core/Log.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/SafeFile.h"

namespace Engine {

namespace {
std::vector<std::string> recordedAddresses;
std::string launchLink;

std::filesystem::path PassedOnPath() { return DataPath::Get() / "launch-link"; }
}  // namespace

bool Links::Open(const std::string& address) {
    const bool hasWindow = SDL_WasInit(SDL_INIT_VIDEO) != 0;
    if (!hasWindow) recordedAddresses.push_back(address);
    // The desktop's opener would take a leading dash for an option.
    const bool isOpen = !address.starts_with('-') && (!hasWindow || SDL_OpenURL(address.c_str()) == 0);
    if (!isOpen) Log::Warning("An address could not be opened");  // it may hold a token: it is not logged
    return isOpen;
}

std::vector<std::string> Links::TakeRecorded() { return std::exchange(recordedAddresses, {}); }

void Links::SetLaunchLink(std::string link) { launchLink = std::move(link); }

void Links::PassOnLaunchLink() {
    SafeFile::Replace(PassedOnPath(), std::exchange(launchLink, {}), PassedOnPath() += ".new");
}

std::string Links::TakeLaunchLink() {
    if (!launchLink.empty()) return std::exchange(launchLink, {});
    const std::optional<std::string> passedOn = SafeFile::Read(PassedOnPath());
    if (passedOn) SafeFile::Delete(PassedOnPath());
    return passedOn.value_or("");
}

}  // namespace Engine
