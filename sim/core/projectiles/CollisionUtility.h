#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

namespace CollisionUtility {

// What a projectile reacts to, as CollisionFlags. One that is meant for nobody on the board hits nobody.
int32_t GetCollisionFlags(TargetType targeting);
void AddCollisionFlags(GameEntity& projectile, int32_t flags);  // to those that it has

// Whoever a projectile has passed through, it never touches again.
bool HasCollidedWith(const GameEntity& projectile, InstanceId colliderId);
void RecordPassthroughCollision(GameEntity& projectile, InstanceId colliderId);

}  // namespace CollisionUtility

}  // namespace TallowSimCoreLib::Game
