#pragma once

#include <filesystem>
#include <string>

// What a start asks of a data folder before anything in it is used.
namespace Tallow::StoredProgress {

// Throws for a file that the player would miss and that can't be read: the game would take it for a missing
// one, and write over it.
void RequireReadable(const std::filesystem::path& dataFolder);

// The id of whoever played last; empty if nobody did.
std::string LastPlayer(const std::filesystem::path& dataFolder);

}  // namespace Tallow::StoredProgress
