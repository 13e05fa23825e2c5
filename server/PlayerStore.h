#pragma once

#include <optional>
#include <string>

#include "server/HttpMessage.h"

namespace GameServer {

class PlayerFile;

// Reads and writes the players' files. Each player has one file.
namespace PlayerStore {

// Returns an empty PlayerFile for a new player. If the file is damaged, loads the copy that is kept beside
// it. Throws if the file exists but cannot be read, because the next Save would replace it.
PlayerFile Load(const std::string& folder, const std::string& playerId);
// Returns once the file and its copy are on the disk. Throws if they cannot be written.
void Save(const std::string& folder, const std::string& playerId, const PlayerFile& player);

// True if any player whose file is in the folder has a counter of this name.
bool AnyPlayerHas(const std::string& folder, const std::string& counter);

std::optional<Response> FindAnswer(const PlayerFile& player, const std::string& requestId);
void KeepAnswer(PlayerFile& player, const std::string& requestId, const Response& response);

}  // namespace PlayerStore
}  // namespace GameServer
