#include "engine/platform/Links.h"

#include <SDL.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <utility>

#include "engine/core/Log.h"
#include "engine/platform/SafeFile.h"

namespace Engine {

namespace {
std::vector<std::string> recordedAddresses;
std::string launchLink;
std::filesystem::path passedOnPath;

// True if xdg-open is installed. SDL opens addresses with it, and reports a success even if it is missing.
bool HasOpener() {
    std::istringstream folders(std::getenv("PATH") ? std::getenv("PATH") : "");
    for (std::string folder; std::getline(folders, folder, ':');)
        if (access((folder + "/xdg-open").c_str(), X_OK) == 0) return true;
    return false;
}

// The umask with which the program was started. The game then sets a stricter one for its own files.
const mode_t playersMask = [] {
    const mode_t mask = umask(0);
    umask(mask);
    return mask;
}();

// Gives the browser the player's own umask. Otherwise other users couldn't read what the player downloads.
bool OpenInBrowser(const std::string& address) {
    const mode_t gamesMask = umask(playersMask);
    const bool isOpen = SDL_OpenURL(address.c_str()) == 0;
    umask(gamesMask);
    return isOpen;
}

}  // namespace

bool Links::Open(const std::string& address) {
    const bool hasWindow = SDL_WasInit(SDL_INIT_VIDEO) != 0;
    if (!hasWindow) recordedAddresses.push_back(address);
    // A leading dash is refused, because the desktop's opener would take it for an option.
    const bool isOpen = !address.starts_with('-') && (!hasWindow || (HasOpener() && OpenInBrowser(address)));
    // The address may hold a token, so it is not logged.
    if (!isOpen) Log::Warning("An address could not be opened");
    return isOpen;
}

std::vector<std::string> Links::TakeRecorded() { return std::exchange(recordedAddresses, {}); }

void Links::SetLaunchLink(std::string link) { launchLink = std::move(link); }

std::string Links::TakeLaunchLink() { return std::exchange(launchLink, {}); }

void Links::SetSharedFolder(const std::filesystem::path& folder) { passedOnPath = folder / "second-start"; }

void Links::PassOn(const std::string& link) {
    // Writes to a new file each time, because other starts of the game may be writing at this moment, and
    // because an existing file could be a symbolic link that leads out of the folder.
    std::string unfinished = passedOnPath.string() + ".XXXXXX";
    const int file = mkstemp(unfinished.data());
    if (file < 0)
        throw std::filesystem::filesystem_error("Can't write", passedOnPath,
                                                std::error_code(errno, std::generic_category()));
    close(file);
    SafeFile::Replace(passedOnPath, link, unfinished);
}

bool Links::IsPassedOn() {
    std::error_code ignored;
    return std::filesystem::exists(passedOnPath, ignored);
}

// Several processes may try to take the same link. Only the one that manages to delete the file gets the
// link. For the others, this returns false.
bool Links::TakePassedOn() {
    std::ifstream file(passedOnPath);
    if (!file) return false;
    std::string link;
    std::getline(file, link, '\0');
    std::error_code ignored;
    if (!std::filesystem::remove(passedOnPath, ignored)) return false;
    if (!link.empty()) launchLink = std::move(link);
    return true;
}

}  // namespace Engine
