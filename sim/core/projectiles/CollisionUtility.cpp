#include "sim/core/projectiles/CollisionUtility.h"

#include <algorithm>

#include "sim/core/projectiles/CollisionFlags.h"
#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/ProjectileComponent.proto.h"

namespace TallowSimCoreLib::Game {

int32_t CollisionUtility::GetCollisionFlags(TargetType targeting) {
    switch (targeting) {
        case TARGET_TYPE_ENEMIES:
        case TARGET_TYPE_ATTACKER:
            return CollisionFlags::Enemies;
        case TARGET_TYPE_ALLIES:
            return CollisionFlags::Allies;
        default:
            return CollisionFlags::None;
    }
}

void CollisionUtility::AddCollisionFlags(GameEntity& projectile, int32_t flags) {
    auto& collidable = projectile.GetOrAdd<CollidableComponent>();
    collidable.SetCollisionFlags(collidable.CollisionFlags() | flags);
}

bool CollisionUtility::HasCollidedWith(const GameEntity& projectile, InstanceId colliderId) {
    const auto* passThrough = projectile.Find<PassThroughComponent>();
    if (passThrough == nullptr) return false;
    const auto& targets = passThrough->CollidedTargets();
    return std::find(targets.begin(), targets.end(), colliderId) != targets.end();
}

void CollisionUtility::RecordPassthroughCollision(GameEntity& projectile, InstanceId colliderId) {
    auto* passThrough = projectile.Find<PassThroughComponent>();
    if (passThrough == nullptr) return;
    passThrough->MutableCollidedTargets()->Add(colliderId);
    passThrough->SetNumPassThroughs(passThrough->NumPassThroughs() + 1);
}

}  // namespace TallowSimCoreLib::Game
