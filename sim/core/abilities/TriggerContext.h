#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

// The event that abilities react to. Empty if a unit chooses an ability without an event.
struct TriggerContext {
    ::TriggerType TriggerType = INVALID_TRIGGER;
    InstanceId AttackerId = InstanceId::InvalidId;  // with damage
    const GameEntity* DeadUnit = nullptr;           // with ON_DEATH
    const GameEntity* SourcePayload = nullptr;      // with damage: the payload that dealt it
};

}  // namespace TallowSimCoreLib::Game
