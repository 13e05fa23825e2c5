#include "sim/core/payloads/PayloadDestroyer.h"

#include <algorithm>

#include "sim/core/payloads/PayloadPredictedTargetResolver.h"
#include "sim/core/projectiles/ProjectileDestroyer.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/ConsumedProjectileComponent.proto.h"
#include "simcore/components/PredictedDamageComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

void ReleasePredictedDamage(GameContext& context, const GameEntity& payload) {
    const auto* share = payload.Find<DamagePredictorComponent>();
    if (share == nullptr) return;
    GameEntity* target = context.SimObjects.FindSimObject(share->TargetId());
    auto* predicted = target != nullptr ? target->Find<PredictedDamageComponent>() : nullptr;
    if (predicted == nullptr) return;

    predicted->SetDamageAmount(predicted->DamageAmount() - share->DamageAmount());
    predicted->SetArmorDamageAmount(predicted->ArmorDamageAmount() - share->ArmorDamageAmount());
}

}  // namespace

void PayloadDestroyer::ReleaseOrbitingParentBody(GameContext& context, const GameEntity& payload) {
    const auto* orbiter = payload.Find<OrbiterComponent>();
    if (orbiter == nullptr) return;
    GameEntity* parent = context.SimObjects.FindSimObject(orbiter->ParentBodyId());
    auto* parentBody = parent != nullptr ? parent->Find<OrbitingParentBodyComponent>() : nullptr;
    if (parentBody == nullptr) return;

    auto& orbiters = *parentBody->MutableOrbiterIds();
    orbiters.erase(std::remove(orbiters.begin(), orbiters.end(), payload.Id()), orbiters.end());
}

void PayloadDestroyer::CleanupPayload(GameContext& context, GameEntity& payload) {
    PayloadPredictedTargetResolver::RemovePredictedTargets(context, payload);
    ReleasePredictedDamage(context, payload);
    ReleaseOrbitingParentBody(context, payload);
    CleanupProjectileConsumer(context, payload);
}

void PayloadDestroyer::CleanupProjectileConsumer(GameContext& context, GameEntity& consumer) {
    const auto* held = consumer.Find<ProjectileConsumerComponent>();
    if (held == nullptr) return;
    const InstanceId projectileId = held->ProjectileId();
    consumer.Remove<ProjectileConsumerComponent>();
    GameEntity* projectile = context.SimObjects.FindSimObject(projectileId);
    auto* consumed = projectile != nullptr ? projectile->Find<ConsumedProjectileComponent>() : nullptr;
    if (consumed == nullptr) return;

    consumed->SetRemainingConsumers(consumed->RemainingConsumers() - 1);
    if (consumed->RemainingConsumers() == 0) ProjectileDestroyer::Destroy(context, *projectile);
}

}  // namespace Game

void Systems::PayloadCleanupSystem::Update(GameEntity& payload) {
    PayloadDestroyer::CleanupPayload(context, payload);
    context.SimObjects.DestroySimObject(payload);
}

}  // namespace TallowSimCoreLib
