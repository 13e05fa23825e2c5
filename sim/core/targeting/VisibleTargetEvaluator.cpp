#include "sim/core/targeting/VisibleTargetEvaluator.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/BoardLocationTargetDetector.h"
#include "sim/core/targeting/LaneChecker.h"
#include "sim/core/targeting/TargetCriteriaEvaluator.h"
#include "sim/core/targeting/TargetDetector.h"
#include "sim/core/targeting/TargetingImmunityUtil.h"
#include "sim/core/targeting/TargetSetter.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

bool IsVisible(GameContext& context, const GameEntity& target, const TargetingDefinition& targeting) {
    return targeting.TargetingStrategy().TargetPattern().IncludeOutOfBoundsTargets() ||
           target.Get<PositionComponent>().X() + target.Get<HitboxComponent>().XMin() <=
               context.Parameters.UnitDetectionXMax;
}

// Sets the ability's targets to all units that the pattern finds. Returns the first of them that is a valid
// target, or null.
const GameEntity* FindFirstInPattern(GameContext& context, GameEntity& ability,
                                     const TargetingDefinition& targeting) {
    TargetIds& targets = *ability.Get<TargetsComponent>().MutableTargets();
    targets.Clear();
    TargetDetector::AddOverlappingTargets(context, targets, *ability.UnitEntity, targeting);
    for (const InstanceId id : targets) {
        const GameEntity* target = context.SimObjects.FindSimObject(id);
        if (target != nullptr &&
            VisibleTargetEvaluator::IsValidTarget(context, *target, targeting, *ability.UnitEntity))
            return target;
    }
    return nullptr;
}

const GameEntity* FindFirstOfAllUnits(GameContext& context, const GameEntity& source,
                                      const TargetingDefinition& targeting) {
    for (const GameEntity& unit :
         UnitFinder::GetAllUnitsInTargetingGroup(context, targeting.Targeting(), source))
        if (VisibleTargetEvaluator::IsValidTarget(context, unit, targeting, source)) return &unit;
    return nullptr;
}

const GameEntity* FindFirstValidTarget(GameContext& context, GameEntity& ability) {
    const TargetingDefinition& targeting = ability.AbilityDefinition->TargetDefinition();
    const GameEntity& source = *ability.UnitEntity;
    if (targeting.Targeting() == TARGET_TYPE_SELF) return &source;
    if (targeting.Targeting() == INVALID_TARGET || targeting.Targeting() == TARGET_TYPE_FACTIONLESS_UNITS)
        return nullptr;

    switch (targeting.TargetingStrategy().Strategy_case()) {
        case TargetingStrategyDefinition::kTargetPattern:
            return FindFirstInPattern(context, ability, targeting);
        case TargetingStrategyDefinition::kLane:
            return LaneChecker::GetFirstValidTarget(context, source, targeting);
        case TargetingStrategyDefinition::kAllUnits:
            return FindFirstOfAllUnits(context, source, targeting);
        case TargetingStrategyDefinition::kBoardLocation:
            return BoardLocationTargetDetector::GetFirstTargetableCell(context, source, targeting);
        case TargetingStrategyDefinition::STRATEGY_NOT_SET:
            break;
    }
    return nullptr;
}

}  // namespace

bool VisibleTargetEvaluator::IsValidTarget(GameContext& context, const GameEntity& unit,
                                           const TargetingDefinition& targeting, const GameEntity& source) {
    return TargetingImmunityUtil::UnitIsTargetableBy(unit, targeting.Tags(), source) &&
           TargetCriteriaEvaluator::MatchesCriteria(targeting, unit, source) &&
           IsVisible(context, unit, targeting);
}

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
