/*
 * Turns touches into hits and ends the flight of projectiles. ProjectileActionSystem copies ids
 * from CollidingComponent to TargetsComponent, marks the projectile with DoActionComponent for its
 * hits, and with DeadComponent once it cannot fly on. ResolveProjectileDeathSystem reads those
 * targets to report the collision and then destroys the projectile.
 */
#include "sim/core/projectiles/ProjectileHitSystems.h"

#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/projectiles/ProjectileConsumer.h"
#include "sim/core/projectiles/ProjectileDestroyer.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/CollidingComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

// True if the projectile can fly on after a hit. Compares with != and not with <, because a negative
// MaxPassThroughs, which orbiters can have, means that there is no limit.
bool CanFlyOn(const GameEntity& projectile) {
    const auto* passThrough = projectile.Find<PassThroughComponent>();
    // With MaxPassThroughs 1, a count of 1 gives 0 != 1 and the flight goes on, while a count of 2
    // gives 1 == 1 and ends it. Without the component, the first hit is the last.
    return passThrough != nullptr && passThrough->NumPassThroughs() - 1 != passThrough->MaxPassThroughs();
}

}  // namespace

void ProjectileActionSystem::Update(GameEntity& projectile) {
    auto& targets = *projectile.Get<TargetsComponent>().MutableTargets();
    targets.Clear();
    for (const InstanceId id : projectile.Get<CollidingComponent>().CollidingEntities()) {
        GameEntity* touched = context.SimObjects.FindSimObject(id);
        if (touched != nullptr && ProjectileConsumer::TryConsumeProjectile(context, *touched, projectile))
            return;
        targets.Add(id);
        projectile.Set<DoActionComponent>();
        // Has to come before CanFlyOn, whose count must include this hit.
        CollisionUtility::RecordPassthroughCollision(projectile, id);
        if (!CanFlyOn(projectile)) projectile.Set<DeadComponent>();
        if (projectile.Has<DeadComponent>()) break;
    }
    projectile.Remove<CollidingComponent>();
}

void ResolveProjectileDeathSystem::Update(GameEntity& projectile) {
    const auto& targets = projectile.Get<TargetsComponent>().Targets();
    // A projectile that dies without targets sends no event. Otherwise, the event names the target
    // that was added last.
    if (!targets.empty())
        context.Output.Dispatch(ProjectileCollidedEventArgs{.InstanceId = projectile.Id(),
                                                            .TargetId = targets[targets.size() - 1]});
    ProjectileDestroyer::Destroy(context, projectile);
}

}  // namespace TallowSimCoreLib::Systems
