#pragma once

#include <filesystem>
#include <string>

// Access to the player's stored progress before the client starts.
namespace Tallow::StoredProgress {

// Throws if a file with the player's progress can't be read. Otherwise the boot would stop at an error
// message that does not name the file.
void RequireReadable(const std::filesystem::path& dataFolder);

// Returns the id of the player who played last, or an empty text if nobody has played yet.
std::string LastPlayer(const std::filesystem::path& dataFolder);

}  // namespace Tallow::StoredProgress
