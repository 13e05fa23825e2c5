#include "server/calls/ProgressCalls.h"

#include "server/PlayerFile.proto.h"
#include "shared/dto/gamestate/checkpoint/CheckpointGameState.proto.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace GameServer {

// This server follows no battle, so it has nothing to wait for: a player begins past the lessons, with all
// that the game has.
void ProgressCalls::StartProgress(PlayerFile& player) {
    constexpr int32_t kMainTrack = 443034703, kFirstCheckpoint = 1;
    constexpr int32_t kFeatures[] = {2, 3, 4, 5, 6, 8, 9, 10, 11, 12, 13, 14, 17, 18, 19, 23, 999};

    ::GameState& state = *player.MutableState();
    if (!state.HasCheckpointsGameState()) {
        CheckpointGameStateV2& checkpoint = *state.MutableCheckpointsGameState()->MutableCheckpoints()->Add();
        checkpoint.SetCheckpointTrackId(kMainTrack);
        checkpoint.SetCheckpointId(kFirstCheckpoint);
    }
    if (!state.HasUnlockedFeatureGameState())
        state.MutableUnlockedFeatureGameState()->MutableUnlockedFeatures()->Add(std::begin(kFeatures),
                                                                                std::end(kFeatures));
}

}  // namespace GameServer
