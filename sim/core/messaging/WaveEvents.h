#pragma once

#include <cstdint>

#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Messaging {

struct WaveStartedEventArgs {
    int32_t WaveIndex;
    bool IsFinalWave;
    bool IsHugeWave;
};

struct WaveTickChangedEventArgs {
    int32_t Tick;
};

struct DelayFutureWavesEventArgs {
    int64_t DelayInTicks;
};

struct AntiStallingWarningTimeReachedEventArgs {};

struct AntiStallingZombieSpawnedEventArgs {};

struct BossKilledEventArgs {
    Game::InstanceId InstanceId;
};

}  // namespace TallowSimCoreLib::Messaging
