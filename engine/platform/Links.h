#pragma once

#include <string>
#include <vector>

// Addresses that leave the program, and the one with which it was started.
namespace Engine::Links {

// In the player's browser; false where that fails. Without a window the address is only recorded.
bool Open(const std::string& address);
std::vector<std::string> TakeRecorded();

void SetLaunchLink(std::string link);
void PassOnLaunchLink();       // to the program that runs with this data folder
std::string TakeLaunchLink();  // once, also one that was passed on; empty if there is none

}  // namespace Engine::Links
