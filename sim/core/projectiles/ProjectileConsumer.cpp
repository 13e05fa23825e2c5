#include "sim/core/projectiles/ProjectileConsumer.h"

#include "sim/core/abilities/AbilityEvaluator.h"
#include "sim/core/abilities/AbilityResolver.h"
#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/ConsumedProjectileComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

GameEntity* FindHeldProjectile(GameContext& context, const GameEntity& holder) {
    const auto* held = holder.Find<ProjectileConsumerComponent>();
    return held != nullptr ? context.SimObjects.FindSimObject(held->ProjectileId()) : nullptr;
}

void HoldProjectile(GameEntity& holder, GameEntity& projectile) {
    holder.Add<ProjectileConsumerComponent>().SetProjectileId(projectile.Id());
    auto& consumed = projectile.GetOrAdd<ConsumedProjectileComponent>();
    consumed.SetRemainingConsumers(consumed.RemainingConsumers() + 1);
}

void RemoveProjectileBehaviors(GameContext& context, GameEntity& projectile) {
    projectile.Set<MovingComponent>(false);
    projectile.Set<DeadComponent>(false);
    projectile.RemoveIfPresent<LifespanComponent>();
    projectile.RemoveIfPresent<MaxTravelDistanceComponent>();
    projectile.RemoveIfPresent<TargetedComponent>();
    projectile.RemoveIfPresent<CollidingComponent>();
    projectile.RemoveIfPresent<CollidableComponent>();
    PayloadDestroyer::ReleaseOrbitingParentBody(context, projectile);
    projectile.RemoveIfPresent<OrbiterComponent>();
}

}  // namespace

bool ProjectileConsumer::TryConsumeProjectile(GameContext& context, GameEntity& target,
                                              GameEntity& projectile) {
    if (!target.Has<UnitComponent>()) return false;
    const TriggerContext trigger = {.TriggerType = ON_PROJECTILE_COLLIDED_AND_CONSUMED,
                                    .AttackerId = projectile.Get<PayloadComponent>().SourceId(),
                                    .SourcePayload = &projectile};
    std::vector<GameEntity*> abilities =
        AbilityEvaluator::FindTriggerableReactionaryAbilities(context, target, trigger);
    std::erase_if(abilities,
                  [](const GameEntity* ability) { return ability->Has<ProjectileConsumerComponent>(); });
    if (abilities.empty()) return false;

    RemoveProjectileBehaviors(context, projectile);
    for (GameEntity* ability : abilities)
        HoldProjectile(*ability, projectile);
    context.Output.Dispatch(ProjectileConsumedEventArgs{.InstanceId = projectile.Id()});
    for (GameEntity* ability : abilities)
        AbilityResolver::TriggerAbility(context, *ability, trigger);
    return true;
}

void ConsumeProjectileUtil::ConsumeProjectile(GameContext& context, const GameEntity& ability,
                                              GameEntity& payload) {
    if (GameEntity* projectile = FindHeldProjectile(context, ability)) HoldProjectile(payload, *projectile);
}

void DeflectConsumedProjectileResolver::Resolve(GameContext& context, const PayloadAction&,
                                                GameEntity& payload) {
    const GameEntity* projectile = FindHeldProjectile(context, payload);
    if (projectile == nullptr) return;
    context.Output.Dispatch(DeflectConsumedProjectileEventArgs{
        .ProjectileId = projectile->Id(),
        .ProjectilePosition = Position::FromComponent(projectile->Get<PositionComponent>())});
}

}  // namespace TallowSimCoreLib::Game
