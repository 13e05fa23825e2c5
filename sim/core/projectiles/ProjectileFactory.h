#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// The source, the target and the settings of a new projectile.
struct ProjectileBehaviorContext {
    GameEntity& Source;
    InstanceId TargetId;  // InvalidId if the projectile has no target
    const ActionTypeDefinition& ActionType;
    ::TargetType TargetType;
    Game::EffectContext EffectContext;  // calculates the values in ActionType
    GameEntity& SourceAbilityEntity;    // the ability, or a payload that creates the projectile
    Position SourcePosition;
};

// Functions that create projectiles. A projectile is a payload that has to reach its targets before it takes
// effect.
namespace ProjectileFactory {

// Creates a projectile that carries the actions of the timeline to its target.
GameEntity& CreateProjectile(GameContext& context, GameEntity& ability,
                             const AbilityTimelineDefinition& timeline,
                             const ActionTypeDefinition& actionType, InstanceId targetId);

void ConvertToProjectile(GameContext& context, GameEntity& payload,
                         const ProjectileBehaviorContext& behaviorContext);

}  // namespace ProjectileFactory

}  // namespace TallowSimCoreLib::Game
