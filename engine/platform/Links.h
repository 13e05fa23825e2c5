#pragma once

#include <string>
#include <vector>

// Addresses that leave the program, and the one with which it was started.
namespace Engine::Links {

// In the player's browser; false where that fails. Without a window the address is only recorded.
bool Open(const std::string& address);
std::vector<std::string> TakeRecorded();

void SetLaunchLink(std::string link);
std::string TakeLaunchLink();  // once; empty if there is none

}  // namespace Engine::Links
