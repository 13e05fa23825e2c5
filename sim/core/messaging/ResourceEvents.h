#pragma once

// Events about sun, plant food, promotion uses and the shovel.

#include <cstdint>

#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Messaging {

struct SunSpawnedEventArgs {
    Game::InstanceId InstanceId;
    bool FromSky;
    int32_t SourceId;  // the unit that produced the sun, or -1
};

struct SunExpiryWarnedEventArgs {
    Game::InstanceId InstanceId;
};

struct SunSpentEventArgs {
    uint32_t Amount;
};

struct SunValueChangedEventArgs {
    int32_t Value;
    int32_t Delta;
};

struct SunValueModifiedEventArgs {
    InstanceId SourceUnitId;
    int32_t Delta;
};

struct SunGeneratorUpdatedEventArgs {
    int32_t LastTick;
    int32_t NextTick;
};

struct SunGenerationRateModifiedEventArgs {
    InstanceId SourceUnitId;
    int32_t RateInMs;
};

struct SunGenerationEndingEventArgs {};

struct SunGenerationStoppedEventArgs {};

struct PlantFoodValueChangedEventArgs {
    int32_t Value;
    int32_t Delta;
};

struct PromotionUsesChangedEventArgs {
    int32_t Value;
    int32_t Delta;
};

struct PlantFoodActivatedEventArgs {
    Game::InstanceId InstanceId;
    bool SuperCharged;  // true if the plant food comes from a first strike (see PacketStrikes.h)
};

struct PlantReclaimedEventArgs {
    Game::InstanceId InstanceId;
    int32_t SunReclaimed;
    // The part of the refund that is less than a whole sun. It is not paid out, but shortens the time until
    // the next sun falls, by this percentage of the interval.
    int32_t SunPercentRemainderReclaimed;
};

struct ShovelCooldownUpdatedEventArgs {
    int32_t TicksRemaining;
    int32_t TicksTotal;
    bool CooldownDisabled;
};

}  // namespace TallowSimCoreLib::Messaging
