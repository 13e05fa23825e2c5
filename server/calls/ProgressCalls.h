#pragma once

namespace GameServer {

class PlayerFile;

namespace ProgressCalls {

// Gives a player who has none a checkpoint on the main track, and the features.
void StartProgress(PlayerFile& player);

}  // namespace ProgressCalls
}  // namespace GameServer
