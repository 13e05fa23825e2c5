#pragma once

namespace GameServer {

class PlayerFile;

namespace ProgressCalls {

// Gives a new player a checkpoint on the main track, and unlocks nearly all features.
void StartProgress(PlayerFile& player);

}  // namespace ProgressCalls
}  // namespace GameServer
