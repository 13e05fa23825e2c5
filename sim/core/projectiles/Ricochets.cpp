/*
 * Makes a projectile bounce off units and board edges. AddBehavior stores the speed, orientation
 * and limit in RicochetComponent. RicochetSystem then goes through the collisions of a tick and
 * calls Rebound for each new obstacle, followed by a report for a board edge or a hit for a unit.
 * Rebound must come first, because it moves the projectile to the Z of the obstacle, and the edge
 * report sends that position.
 */
#include "sim/core/projectiles/Ricochets.h"

#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/movement/SpeedUtil.h"
#include "sim/core/projectiles/CollisionFlags.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/projectiles/ProjectileBehaviorUtils.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/CollidingComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

constexpr int32_t kRicochetAngles[] = {45, 315};  // in degrees, used in turn; the first is random
constexpr int32_t kNumRicochetAngles = std::size(kRicochetAngles);

void Rebound(GameContext& context, GameEntity& projectile, const GameEntity& obstacle) {
    auto& ricochet = projectile.Get<RicochetComponent>();
    ricochet.SetLastCollisionId(obstacle.Id());
    ricochet.SetNumRicochets(ricochet.NumRicochets() + 1);
    // With MaxRicochets 2, the third contact ends the flight. Velocity and Z then stay as they
    // were, but Update still reports or hits this last obstacle.
    if (ricochet.NumRicochets() > ricochet.MaxRicochets()) return projectile.Set<DeadComponent>();

    if (ricochet.NumRicochets() == 1) ricochet.SetInitialAngleIndex(context.Rng.Next(0, kNumRicochetAngles));
    // Alternates the angles from the random start. With InitialAngleIndex 1, the first rebound has
    // turn 1 and takes 315 degrees; the second has turn 2, which wraps to 0, and takes 45.
    const uint32_t turn = ricochet.NumRicochets() + ricochet.InitialAngleIndex() - 1;
    // Turns the original speed and orientation, not the current velocity, so that the angles do
    // not add up from one rebound to the next.
    SpeedUtil::GetAngledSpeed(ricochet.Speed(), ricochet.Orientation(),
                              kRicochetAngles[turn % kNumRicochetAngles])
        .CopyTo(projectile.Get<VelocityComponent>());
    projectile.Get<PositionComponent>().SetZ(obstacle.Get<PositionComponent>().Z());
}

void ReportBoardEdgeImpacts(GameContext& context, const GameEntity& projectile) {
    for (const PayloadAction& action : projectile.Get<PayloadComponent>().Actions())
        if (action.HasImpact())
            context.Output.Dispatch(UnitImpactedEventArgs{
                .ImpactType = action.Impact().ImpactType(),
                .TargetId = UnitImpactedEventArgs::BoardEdgeId,
                .ImpactPosition = Position::FromComponent(projectile.Get<PositionComponent>())});
}

void HitInPassing(GameEntity& projectile, const GameEntity& unit) {
    projectile.Set<DoActionComponent>();
    CollisionUtility::RecordPassthroughCollision(projectile, unit.Id());
    projectile.Get<TargetsComponent>().MutableTargets()->Add(unit.Id());
    auto& position = projectile.Get<PositionComponent>();
    // Together with the Z from Rebound, this puts the projectile exactly at the position of the
    // unit.
    position.SetX(unit.Get<PositionComponent>().X());
    position.SetY(unit.Get<PositionComponent>().Y());
}

}  // namespace

void RicochetProjectileBehaviorBuilder::AddBehavior(GameContext& context, GameEntity& projectile,
                                                    const ProjectileBehaviorContext& behaviorContext) {
    const auto& action = behaviorContext.ActionType.RicochetProjectile();
    const DirectionType orientation = behaviorContext.Source.Get<OrientationComponent>().Value();
    ProjectileBehaviorUtils::StartFlying(context, projectile,
                                         SpeedUtil::GetSpeed(action.SpeedInCentigridsPerSec(), orientation));
    CollisionUtility::AddCollisionFlags(
        projectile,
        CollisionUtility::GetCollisionFlags(behaviorContext.TargetType) | CollisionFlags::BoardEdges);

    const int32_t limit = behaviorContext.EffectContext.Calculate(action.MaxRicochets());
    auto& ricochet = projectile.Add<RicochetComponent>();
    // A limit of zero or less means no limit in practice, because the count cannot exceed the
    // largest int32_t in the check in Rebound.
    ricochet.SetMaxRicochets(limit > 0 ? limit : std::numeric_limits<int32_t>::max());
    ricochet.SetSpeed(action.SpeedInCentigridsPerSec());
    ricochet.SetOrientation(orientation);
    projectile.Add<PassThroughComponent>().SetMaxPassThroughs(ricochet.MaxRicochets());
}

}  // namespace Game

void Systems::RicochetSystem::Update(GameEntity& projectile) {
    projectile.Get<TargetsComponent>().ClearTargets();
    for (const InstanceId id : projectile.Get<CollidingComponent>().CollidingEntities()) {
        // After a rebound, the projectile is still at the obstacle and can touch it again in the
        // next tick. Only the latest obstacle is left out, so an earlier one can make it rebound
        // again.
        if (id == projectile.Get<RicochetComponent>().LastCollisionId()) continue;
        const GameEntity& obstacle = *context.SimObjects.FindSimObject(id);
        Rebound(context, projectile, obstacle);
        if (obstacle.Has<BoardEdgeComponent>())
            ReportBoardEdgeImpacts(context, projectile);
        else
            HitInPassing(projectile, obstacle);
        if (projectile.Has<DeadComponent>()) break;
    }
    projectile.Remove<CollidingComponent>();
}

}  // namespace TallowSimCoreLib
