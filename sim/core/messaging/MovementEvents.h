#pragma once

#include <cstdint>

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Messaging {

struct SimObjectMovedEventArgs {
    Game::InstanceId InstanceId;
    Game::Position Position;
};

struct BounceStartedEventArgs {
    InstanceId TargetId;
    bool KeepPlayingUnitAnimation;
};

struct BounceStoppedEventArgs {
    InstanceId TargetId;
    Game::Position Position;
};

struct KnockbackStartedEventArgs {
    InstanceId TargetId;
};

struct KnockbackStoppedEventArgs {
    InstanceId TargetId;
};

struct PullStartedEventArgs {
    InstanceId TargetId;
};

struct PullStoppedEventArgs {
    InstanceId TargetId;
};

struct MoveToAdjacentLaneStartedEventArgs {
    Game::InstanceId InstanceId;
    Position Velocity;
};

struct MoveToAdjacentLaneStoppedEventArgs {
    Game::InstanceId InstanceId;
};

struct MovementDirectionChangedEventArgs {
    Game::InstanceId InstanceId;
    DirectionType NewDirection;
    bool QueueFlipUntilNextAnimation;
};

struct MovementSpeedChangedEventArgs {
    Game::InstanceId InstanceId;
    int32_t SpeedXInCentigridsPerSecond;
};

}  // namespace TallowSimCoreLib::Messaging
