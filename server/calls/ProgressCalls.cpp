#include "server/calls/ProgressCalls.h"

#include <algorithm>
#include <utility>

#include "server/PlayerFile.proto.h"
#include "shared/dto/gamestate/checkpoint/CheckpointGameState.proto.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace GameServer {

// A new player starts with nearly all features unlocked, because this server does not follow battles and so
// could not unlock anything later.
void ProgressCalls::StartProgress(PlayerFile& player) {
    constexpr int32_t kMainTrack = 443034703, kFirstCheckpoint = 1;
    constexpr int32_t kFeatures[] = {2, 3, 4, 5, 6, 8, 9, 10, 11, 12, 13, 14, 17, 18, 19, 23, 999};

    ::GameState& state = *player.MutableState();
    if (!state.HasCheckpointsGameState()) {
        CheckpointGameStateV2& checkpoint = *state.MutableCheckpointsGameState()->MutableCheckpoints()->Add();
        checkpoint.SetCheckpointTrackId(kMainTrack);
        checkpoint.SetCheckpointId(kFirstCheckpoint);
    }
    const bool isNew = !state.HasUnlockedFeatureGameState();
    auto& unlocked = *state.MutableUnlockedFeatureGameState()->MutableUnlockedFeatures();
    if (isNew) unlocked.Add(std::begin(kFeatures), std::end(kFeatures));

    // Unlocks the store's fourth deal, once, for players who began before it was added to kFeatures.
    constexpr int32_t kFourthDeal = 14;
    const bool hasIt = std::ranges::count(unlocked, kFourthDeal) > 0;
    if (std::exchange((*player.MutableCounters())["progress/fourthDeal"], 1) == 0 && !hasIt)
        unlocked.Add(kFourthDeal);
}

}  // namespace GameServer
