/*
 * Turns a hit on a target into its consequences: an event for the client, or new payload entities
 * spawned at the hit. A payload that is itself a projectile counts as the source of its impact;
 * for others, the source is looked up by id. Each new entity then either flies on as a linear
 * projectile, which must not hit the same target again, or is marked to act.
 */
#include "sim/core/projectiles/ImpactResolvers.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/payloads/PayloadGeneratingPayloadUtils.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// The object with this id may be gone already, so a lookup with it can fail. A payload that is not
// a projectile must have a PayloadComponent.
InstanceId GetImpactSourceId(const GameEntity& payload) {
    return payload.Has<ProjectileComponent>() ? payload.Id()
                                              : InstanceId(payload.Get<PayloadComponent>().SourceId());
}

// Returns the source of the impact. If the source no longer exists, returns the payload itself. For example,
// a boost no longer exists when its explosion hits.
GameEntity& FindImpactSource(GameContext& context, GameEntity& payload) {
    GameEntity* source = context.SimObjects.FindSimObject(GetImpactSourceId(payload));
    return source != nullptr ? *source : payload;
}

// Records that the projectile has passed through the target already, so that it does not hit the target
// again. Also raises the maximum of pass-throughs by one, because this pass-through must not count.
void EnsureNewProjectileWontCollideWithTarget(GameEntity& projectile, InstanceId targetId) {
    // Keeps a limit that the projectile already has. For example, a limit of 2 becomes 3, and the
    // recorded target uses up one, which leaves 2 for new targets.
    auto& passThrough = projectile.GetOrAdd<PassThroughComponent>();
    passThrough.SetMaxPassThroughs(passThrough.MaxPassThroughs() + 1);
    CollisionUtility::RecordPassthroughCollision(projectile, targetId);
}

void FlyOnFromImpact(GameContext& context, GameEntity& shard, const ActionTypeDefinition& actionType,
                     GameEntity& payload, const GameEntity& target) {
    const AbilityDefinition* ability =
        context.AbilityDatabase.FindAbility(payload.Get<PayloadComponent>().AbilityId());
    // TargetId and SourcePosition both refer to the unit just hit, even if the entity was spawned
    // at the position of the payload.
    ProjectileFactory::ConvertToProjectile(
        context, shard,
        {.Source = FindImpactSource(context, payload),
         .TargetId = target.Id(),
         .ActionType = actionType,
         .TargetType = ability != nullptr ? ability->TargetDefinition().Targeting() : INVALID_TARGET,
         .EffectContext = PayloadGeneratingPayloadUtils::CreateEffectContext(context, payload),
         .SourceAbilityEntity = payload,
         .SourcePosition = Position::FromComponent(target.Get<PositionComponent>())});
    EnsureNewProjectileWontCollideWithTarget(shard, target.Id());
}

}  // namespace

// The payload stays unnamed because the event takes its id and position from the target alone.
void ImpactResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                             GameEntity& target) {
    context.Output.Dispatch(
        UnitImpactedEventArgs{.ImpactType = action.Impact().ImpactType(),
                              .TargetId = target.Id(),
                              .ImpactPosition = Position::FromComponent(target.Get<PositionComponent>())});
}

void ImpactActionsResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                    GameEntity& target) {
    const auto& impact = action.GenerateImpactActions();
    const GameEntity& source = FindImpactSource(context, payload);
    const GameEntity& spawnTarget = impact.SpawnAtImpactLocation() ? payload : target;
    for (const ActionTypeDefinition& actionType : impact.ActionTypes()) {
        // The id is passed next to the source entity because the two can differ: once the source
        // is gone, the entity is the payload, but the id still names the lost source.
        GameEntity& made = PayloadFactory::CreatePayloadEntity(context, source, GetImpactSourceId(payload),
                                                               spawnTarget.Get<PositionComponent>(), payload);
        if (actionType.HasLinearProjectile())
            FlyOnFromImpact(context, made, actionType, payload, target);
        else
            made.Set<DoActionComponent>();
        // Runs after both branches, so flying and acting entities alike receive the actions of the
        // impact.
        PayloadGeneratingPayloadUtils::AddActions(context, payload, payload, made, impact.Actions());
    }
}

}  // namespace TallowSimCoreLib::Game
