#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Opens addresses outside of the program, and keeps the link with which the program was started.
namespace Engine::Links {

// Opens the address in the player's browser, and returns false if that fails. Without a window the address is
// only recorded.
bool Open(const std::string& address);
std::vector<std::string> TakeRecorded();

void SetLaunchLink(std::string link);
std::string TakeLaunchLink();  // returns the link only once; empty if there is none

// ---- A second start of the game passes its link, which may be empty, to the game that is already running.

void SetSharedFolder(const std::filesystem::path& folder);
void PassOn(const std::string& link);
bool IsPassedOn();    // true until the running game has taken the link
bool TakePassedOn();  // true if the game was started again; a link from that start becomes the launch link

}  // namespace Engine::Links
