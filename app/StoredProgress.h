#pragma once

#include <filesystem>
#include <string>

// Access to the player's stored progress before the client starts.
namespace Tallow::StoredProgress {

// Throws if a file that the player would miss can't be read: the game would take it for missing, and
// overwrite it.
void RequireReadable(const std::filesystem::path& dataFolder);

// The id of whoever played last; empty if nobody did.
std::string LastPlayer(const std::filesystem::path& dataFolder);

}  // namespace Tallow::StoredProgress
