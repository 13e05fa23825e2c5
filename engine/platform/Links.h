#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Addresses that leave the program, and the one with which it was started.
namespace Engine::Links {

// In the player's browser; false where that fails. Without a window the address is only recorded.
bool Open(const std::string& address);
std::vector<std::string> TakeRecorded();

void SetLaunchLink(std::string link);
std::string TakeLaunchLink();  // once; empty if there is none

// ---- A second start leaves its link, which may be empty, for the program that runs with the same folder.

void SetSharedFolder(const std::filesystem::path& folder);
void PassOn(const std::string& link);
bool IsPassedOn();    // until it is taken
bool TakePassedOn();  // whether there was a second start; its link is the launch link from now on

}  // namespace Engine::Links
