#include "sim/core/targeting/TargetValidators.h"

#include <algorithm>

#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/targeting/FactionUtils.h"
#include "simcore/components/DamageTypeComponent.pb.h"
#include "simcore/components/PayloadComponent.pb.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Game {

bool TargetValidators::IsArmored(GameContext&, const GameEntity&, const GameEntity& target) {
    return target.Has<ArmorComponent>();
}

bool TargetValidators::IsUnarmored(GameContext&, const GameEntity&, const GameEntity& target) {
    return !target.Has<ArmorComponent>();
}

bool TargetValidators::IsWithinReach(GameContext&, const GameEntity& payload, const GameEntity& target) {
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
