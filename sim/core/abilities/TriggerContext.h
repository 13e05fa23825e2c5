#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

// The event that abilities react to. Has its default values if a unit starts an ability by itself.
struct TriggerContext {
    ::TriggerType TriggerType = INVALID_TRIGGER;
    InstanceId AttackerId = InstanceId::InvalidId;  // the unit that the SourcePayload comes from
    const GameEntity* DeadUnit = nullptr;           // set for ON_DEATH
    const GameEntity* SourcePayload = nullptr;      // the payload that did damage, or the consumed projectile
};

}  // namespace TallowSimCoreLib::Game
