#include "sim/core/targeting/VisibleTargetEvaluator.h"

#include "combat/schemas/shared/AbilityDefinition.pb.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/TargetCriteriaEvaluator.h"
#include "sim/core/targeting/TargetingImmunityUtil.h"
#include "sim/core/targeting/TargetSetter.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/HitboxComponent.pb.h"
#include "simcore/components/PositionComponent.pb.h"
#include "simcore/components/TargetsComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

bool IsVisible(GameContext& context, const GameEntity& target, const TargetingDefinition& targeting) {
    return targeting.TargetingStrategy().TargetPattern().IncludeOutOfBoundsTargets() ||
           target.Get<PositionComponent>().X() + target.Get<HitboxComponent>().XMin() <=
               context.Parameters.UnitDetectionXMax;
}

bool IsValid(GameContext& context, const GameEntity& target, const TargetingDefinition& targeting,
             const GameEntity& source) {
    return targeting.TargetingStrategy().HasBoardLocation() ||
           (TargetingImmunityUtil::UnitIsTargetableBy(target, targeting.Tags(), source) &&
            TargetCriteriaEvaluator::MatchesCriteria(targeting, target, source) &&
            IsVisible(context, target, targeting));
}

const GameEntity* FindFirstValidTarget(GameContext& context, GameEntity& ability) {
    const TargetingDefinition& targeting = ability.AbilityDefinition->TargetDefinition();
    const GameEntity& source = *ability.UnitEntity;
    if (targeting.Targeting() == TARGET_TYPE_SELF) return &source;
    if (targeting.Targeting() == INVALID_TARGET || targeting.Targeting() == TARGET_TYPE_FACTIONLESS_UNITS)
        return nullptr;

    // What a pattern finds stays with the ability.
    TargetIds found;
    TargetIds& targets = targeting.TargetingStrategy().HasTargetPattern()
                             ? *ability.Get<TargetsComponent>().MutableTargets()
                             : found;
    targets.Clear();
    TargetSetter::AddAllTargetsForStrategy(context, targets, source, targeting);
    for (const InstanceId id : targets) {
        const GameEntity* target = context.SimObjects.FindSimObject(id);
        if (target != nullptr && IsValid(context, *target, targeting, source)) return target;
    }
    return nullptr;
}

}  // namespace

bool VisibleTargetEvaluator::HasVisibleTarget(GameContext& context, GameEntity& ability) {
    return FindFirstValidTarget(context, ability) != nullptr;
}

bool VisibleTargetEvaluator::CheckVisibleTargetAndTrackLocation(GameContext& context, GameEntity& ability) {
    const GameEntity* target = FindFirstValidTarget(context, ability);
    if (target == nullptr) return false;

    const auto& position = target->Get<PositionComponent>();
    auto& targets = ability.Get<TargetsComponent>();
    targets.SetLastTargetX(position.X());
    targets.SetLastTargetY(position.Y());
    targets.SetLastTargetZ(position.Z());
    return true;
}

}  // namespace TallowSimCoreLib::Game
