#include "sim/core/targeting/TargetValidators.h"

#include <algorithm>

#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/GameMatcher.h"
#include "sim/core/targeting/FactionUtils.h"
#include "simcore/components/DamageTypeComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/StatsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

bool IsReadyToChangeLanes(const GameEntity& unit) {
    return !unit.Has<MoveToAdjacentLaneMovementComponent>() &&
           !unit.Has<MoveToAdjacentLaneCooldownComponent>() &&
           !GameMatcher::StunnedUnit.Matches(unit.Components());
}

}  // namespace

bool TargetValidators::IsArmored(GameContext&, const GameEntity&, const GameEntity& target) {
    return target.Has<ArmorComponent>();
}

bool TargetValidators::IsUnarmored(GameContext&, const GameEntity&, const GameEntity& target) {
    return !target.Has<ArmorComponent>();
}

bool TargetValidators::IsArming(GameContext&, const GameEntity&, const GameEntity& target) {
    return target.Has<ArmingComponent>();
}

bool TargetValidators::IsDead(GameContext&, const GameEntity&, const GameEntity& target) {
    return target.Has<DeadComponent>();
}

bool TargetValidators::CanMove(GameContext&, const GameEntity&, const GameEntity& target) {
    return target.Has<VelocityComponent>() && target.Has<OrientationComponent>();
}

bool TargetValidators::HasNoKinematicMovement(GameContext&, const GameEntity&, const GameEntity& target) {
    return !target.Has<KinematicMovementComponent>();
}

bool TargetValidators::HasNoKinematicOrLaneMovement(GameContext&, const GameEntity&,
                                                    const GameEntity& target) {
    return !target.Has<KinematicMovementComponent>() && !target.Has<MoveToAdjacentLaneMovementComponent>();
}

bool TargetValidators::CanBeStored(GameContext&, const GameEntity&, const GameEntity& target) {
    return !target.Has<DeadComponent>() && !target.Has<KinematicMovementComponent>();
}

bool TargetValidators::CanMoveToAdjacentLane(GameContext&, const GameEntity&, const GameEntity& target) {
    return IsReadyToChangeLanes(target) && !target.Has<MoveLanesResistanceStatComponent>();
}

bool TargetValidators::CanMoveToRandomLane(GameContext&, const GameEntity&, const GameEntity& target) {
    return IsReadyToChangeLanes(target) && !target.Has<DisabledMovementComponent>();
}

bool TargetValidators::IsExposed(GameContext&, const GameEntity& payload, const GameEntity& target) {
    const bool isImmune = target.Has<EnemyImmunityStatComponent>() && !payload.Has<IgnoreEnemyImmunity>() &&
                          !FactionUtils::AreSameFaction(payload, target);
    return !isImmune && !target.Has<StoredComponent>();
}

bool TargetValidators::IsVulnerable(GameContext& context, const GameEntity& payload,
                                    const GameEntity& target) {
    const auto* immunity = target.Find<DamageTypeImmunityComponent>();
    if (immunity == nullptr || FactionUtils::AreSameFaction(payload, target)) return true;
    const auto& ids = immunity->Ids();
    if (std::find(ids.begin(), ids.end(), payload.Get<DamageTypeComponent>().Id()) == ids.end()) return true;

    context.Output.Dispatch(DamageTypeAttackNegatedEventArgs{
        .SourceId = payload.Get<PayloadComponent>().SourceId(), .TargetId = target.Id()});
    return false;
}

}  // namespace TallowSimCoreLib::Game
