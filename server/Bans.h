#pragma once

#include <cstdint>

namespace GameServer {

class PlayerFile;

namespace Bans {

// Throws the Refusal that tells the player of it, while a ban in their file holds.
void Enforce(const PlayerFile& player, int64_t now);

}  // namespace Bans
}  // namespace GameServer
