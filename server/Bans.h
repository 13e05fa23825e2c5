#pragma once

#include <cstdint>

namespace GameServer {

class PlayerFile;

namespace Bans {

// If the player is banned at this time, throws a Refusal that tells them about the ban.
void Enforce(const PlayerFile& player, int64_t now);

}  // namespace Bans
}  // namespace GameServer
