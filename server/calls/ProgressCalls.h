#pragma once

namespace GameServer {

class PlayerFile;

namespace ProgressCalls {

// Gives a new player a checkpoint on the main track, and unlocks the game's features.
void StartProgress(PlayerFile& player);

}  // namespace ProgressCalls
}  // namespace GameServer
