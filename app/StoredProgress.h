#pragma once

#include <filesystem>
#include <string>

// Access to the player's stored progress before the client starts.
namespace Tallow::StoredProgress {

// Throws if a file that the player would miss can't be read. Otherwise the game would take the file for
// missing, and overwrite it.
void RequireReadable(const std::filesystem::path& dataFolder);

// Returns the id of the player who played last, or an empty text if nobody has played yet.
std::string LastPlayer(const std::filesystem::path& dataFolder);

}  // namespace Tallow::StoredProgress
