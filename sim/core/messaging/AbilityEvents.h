#pragma once

// Events about abilities, their attacks and their projectiles.

#include <cstdint>
#include <string>
#include <vector>

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "sim/core/messaging/Fraction.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

enum AbilityAnimationType : int;

namespace TallowSimCoreLib::Messaging {

struct AttackCycleDuration {
    int32_t TotalTimeInMs;
    int32_t LoopTimeInMs;  // the part of the total in which the action is repeated
};

struct AbilityChargeConsumedEventArgs {
    Game::InstanceId InstanceId;
    int32_t AbilityId;
    int32_t ChargesRemaining;
};

struct ActionCooldownUpdatedEventArgs {
    Game::InstanceId InstanceId;
    int32_t TicksRemaining;
    int32_t TicksTotal;

    float GetCooldownPercent() const { return Fraction(TicksRemaining, TicksTotal); }
};

// Raised when an ability without an action cycle is triggered. Such an ability acts at once.
struct ActionlessAbilityTriggeredEventArgs {
    InstanceId SourceId;
    int32_t AbilityId;
    AbilityAnimationType AnimLinkId;
};

struct AddedAbilityEventArgs {
    int32_t AbilityId;
    InstanceId UnitInstanceId;
};

struct RemovedAbilityEventArgs {
    int32_t AbilityId;
    InstanceId UnitInstanceId;
};

struct RestoredChargesEventArgs {
    int32_t TotalCharges;
    int32_t AbilityId;
    InstanceId UnitInstanceId;
};

struct AttackCycleStartedEventArgs {
    Game::InstanceId InstanceId;
    int32_t AbilityId;
    bool IsPrimary;
    Game::InstanceId TargetId;
    AbilityAnimationType AnimLinkId;
    AttackCycleDuration Duration;
    bool IsUnaffectedByAttackSpeed;
    bool PlayAnimationWhileStunned;
};

struct AttackCycleStoppedEventArgs {
    Game::InstanceId InstanceId;
    int32_t AbilityId;
    bool IsPrimary;
    bool PlayAnimationWhileStunned;
};

struct ChainActionGeneratedEventArgs {
    InstanceId SourceInstanceId;  // the unit that started the chain
    InstanceId FromInstanceId;
    InstanceId ToInstanceId;
    Position FromPosition;
};

struct ExplosionCreatedEventArgs {
    Game::Position Position;
    int32_t RangeInCentigrids;
    InstanceId SourceId;
    InstanceId PayloadId;
    std::string VisualTag;
};

struct UnitImpactedEventArgs {
    // The value of TargetId if a ricocheting projectile hits the edge of the board.
    static constexpr InstanceId BoardEdgeId = -3;

    ::ImpactType ImpactType;
    InstanceId TargetId;
    Position ImpactPosition;
};

struct ProjectileSpawnedEventArgs {
    Game::InstanceId InstanceId;
    Game::Position Position;
    int32_t VerticalOffset;
    DirectionType Orientation;
    Game::InstanceId SourceId;
    std::vector<std::string> Tags;
    Game::Position Velocity;
    Game::InstanceId ConsumedProjectileId;  // the caught projectile that is fired again, or InvalidId
    // TotalTimeInMs and LoopTimeInMs are both the flight time of a lobbed projectile, or 0 for any other
    // projectile.
    AttackCycleDuration FlightTime;
    Game::UnitId SourceUnitId;  // the kind of unit that the projectile comes from
};

struct ProjectileCollidedEventArgs {
    Game::InstanceId InstanceId;
    Game::InstanceId TargetId;
};

struct ProjectileConsumedEventArgs {
    Game::InstanceId InstanceId;
};

struct DeflectConsumedProjectileEventArgs {
    InstanceId ProjectileId;
    Position ProjectilePosition;
};

}  // namespace TallowSimCoreLib::Messaging
