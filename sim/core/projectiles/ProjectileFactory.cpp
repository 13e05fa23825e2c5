#include "sim/core/projectiles/ProjectileFactory.h"

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/payloads/PayloadPredictedTargetResolver.h"
#include "sim/core/projectiles/LobbedShots.h"
#include "sim/core/projectiles/Orbits.h"
#include "sim/core/projectiles/Ricochets.h"
#include "sim/core/projectiles/StraightShots.h"
#include "simcore/components/AbilityTagsComponent.proto.h"
#include "simcore/components/ConsumedProjectileComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/SpawnPositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void MoveToSpawnPoint(GameContext& context, GameEntity& payload, const GameEntity& source) {
    auto& component = payload.Get<PositionComponent>();
    const Position position = Position::FromComponent(component) +
                              PayloadFactory::GetProjectileSpawnOffset(
                                  context, source, payload.Get<PayloadComponent>().AbilityId());
    const int32_t lane = BoardUtil::GetLaneFromPosition(position.Z);
    position.CopyTo(component);
    component.SetTopLaneBounds(lane);
    component.SetBottomLaneBounds(lane);
}

void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext) {
    switch (behaviorContext.ActionType.ActionType_case()) {
        case ActionTypeDefinition::kLinearProjectile:
            return LinearProjectileBehaviorBuilder::AddBehavior(context, projectile, behaviorContext);
        case ActionTypeDefinition::kTargetedProjectile:
            return TargetedProjectileBehaviorBuilder::AddBehavior(context, projectile, behaviorContext);
        case ActionTypeDefinition::kLobberProjectile:
            return LobberProjectileBehaviorBuilder::AddBehavior(context, projectile, behaviorContext);
        case ActionTypeDefinition::kOrbitingProjectile:
            return OrbitingProjectileBehaviorBuilder::AddBehavior(context, projectile, behaviorContext);
        case ActionTypeDefinition::kRicochetProjectile:
            return RicochetProjectileBehaviorBuilder::AddBehavior(context, projectile, behaviorContext);
        default:
            return;
    }
}

// The first collision check begins at the source, so that the projectile also hits units between the source
// and the spawn point.
void AddPreviousPositions(GameEntity& projectile, const GameEntity& source) {
    Position position = Position::FromComponent(projectile.Get<PositionComponent>());
    position.CopyTo(projectile.Add<PreviousPositionComponent>());
    position.X = source.Get<PositionComponent>().X();
    position.CopyTo(projectile.Add<SpawnPositionComponent>());
}

void SendSpawnedMessage(GameContext& context, const GameEntity& projectile,
                        const ProjectileBehaviorContext& behaviorContext) {
    const auto* offset = projectile.Find<VerticalOffsetComponent>();
    const auto* tags = projectile.Find<AbilityTagsComponent>();
    const auto* velocity = projectile.Find<VelocityComponent>();
    const auto* consumer = projectile.Find<ProjectileConsumerComponent>();
    const auto& payload = projectile.Get<PayloadComponent>();
    const int32_t flightTimeInMs = behaviorContext.ActionType.LobberProjectile().FlightTimeInMs();

    ProjectileSpawnedEventArgs spawned{
        .InstanceId = projectile.Id(),
        .Position = Position::FromComponent(projectile.Get<PositionComponent>()),
        .VerticalOffset = offset != nullptr ? offset->Offset() : 0,
        .Orientation = projectile.Get<OrientationComponent>().Value(),
        .SourceId = payload.SourceId(),
        .Tags = {},
        .Velocity = velocity != nullptr ? Position::FromComponent(*velocity) : Position::Origin,
        .ConsumedProjectileId =
            consumer != nullptr ? InstanceId(consumer->ProjectileId()) : InstanceId::InvalidId,
        .FlightTime = {.TotalTimeInMs = flightTimeInMs, .LoopTimeInMs = flightTimeInMs},
        .SourceUnitId = payload.SourceUnitId()};
    if (tags != nullptr) spawned.Tags.assign(tags->Tags().begin(), tags->Tags().end());
    context.Output.Dispatch(spawned);
}

}  // namespace

GameEntity& ProjectileFactory::CreateProjectile(GameContext& context, GameEntity& ability,
                                                const AbilityTimelineDefinition& timeline,
                                                const ActionTypeDefinition& actionType, InstanceId targetId) {
    GameEntity& source = *ability.UnitEntity;
    const AbilityDefinition& definition = *ability.AbilityDefinition;
    GameEntity& payload = PayloadFactory::CreatePayload(context, source, definition, timeline);
    PayloadPredictedTargetResolver::ResolvePredictedTarget(context, payload, targetId);
    ConvertToProjectile(context, payload,
                        {.Source = source,
                         .TargetId = targetId,
                         .ActionType = actionType,
                         .TargetType = definition.TargetDefinition().Targeting(),
                         .EffectContext = EffectContext(source),
                         .SourceAbilityEntity = ability,
                         .SourcePosition = Position::FromComponent(source.Get<PositionComponent>())});
    return payload;
}

void ProjectileFactory::ConvertToProjectile(GameContext& context, GameEntity& payload,
                                            const ProjectileBehaviorContext& behaviorContext) {
    payload.Set<ProjectileComponent>();
    MoveToSpawnPoint(context, payload, behaviorContext.Source);
    AddBehavior(context, payload, behaviorContext);
    AddPreviousPositions(payload, behaviorContext.Source);
    SendSpawnedMessage(context, payload, behaviorContext);
}

}  // namespace TallowSimCoreLib::Game
