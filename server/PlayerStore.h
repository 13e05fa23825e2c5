#pragma once

#include <optional>
#include <string>

#include "server/HttpMessage.h"

namespace GameServer {

class PlayerFile;

// The players' files in a folder, one for each.
namespace PlayerStore {

// An empty one for a new player. Of a damaged one the copy beside it takes the place; one that can't be read
// at all throws, for it must not be replaced.
PlayerFile Load(const std::string& folder, const std::string& playerId);
// Comes back when the disk has both; throws if it cannot.
void Save(const std::string& folder, const std::string& playerId, const PlayerFile& player);

std::optional<Response> FindAnswer(const PlayerFile& player, const std::string& requestId);
void KeepAnswer(PlayerFile& player, const std::string& requestId, const Response& response);

}  // namespace PlayerStore
}  // namespace GameServer
