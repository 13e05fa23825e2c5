#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

namespace CollisionUtility {

// Returns the CollisionFlags of a projectile whose ability has this target type. If the type means neither
// enemies nor allies, returns None, and the projectile flies through all units.
int32_t GetCollisionFlags(TargetType targeting);
void AddCollisionFlags(GameEntity& projectile, int32_t flags);  // keeps the flags that are already set

// These functions record through which units a projectile has passed, because it hits each of these units
// only once. Orbiters forget the units after each revolution.
bool HasCollidedWith(const GameEntity& projectile, InstanceId colliderId);
void RecordPassthroughCollision(GameEntity& projectile, InstanceId colliderId);

}  // namespace CollisionUtility

}  // namespace TallowSimCoreLib::Game
