#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

// What happened, for the abilities that answer it. Empty while a unit looks for an ability to start by
// itself.
struct TriggerContext {
    ::TriggerType TriggerType = INVALID_TRIGGER;
    InstanceId AttackerId = InstanceId::InvalidId;  // with damage
    const GameEntity* DeadUnit = nullptr;           // with ON_DEATH
    const GameEntity* SourcePayload = nullptr;      // with damage: what did it
};

}  // namespace TallowSimCoreLib::Game
