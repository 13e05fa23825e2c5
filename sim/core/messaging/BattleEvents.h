#pragma once

// Events about the start, the course and the end of a battle, and about refused inputs.

#include <cstdint>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/messaging/TallowSimErrorCode.h"

namespace TallowSimCoreLib::Messaging {

struct SimStartedEventArgs {};

struct CurrentTickChangedEventArgs {
    int32_t Tick;
};

struct AllZombiesKilledEventArgs {};

struct CheatWonEventArgs {};

struct CheatLostEventArgs {};

struct SimEndedEventArgs {
    ScoringRecords ScoreRecords;
};

struct SimErrorEventArgs {
    TallowSimErrorCode ErrorCode;
};

}  // namespace TallowSimCoreLib::Messaging
