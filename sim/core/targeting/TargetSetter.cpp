#include "sim/core/targeting/TargetSetter.h"

#include <algorithm>

#include "sim/core/abilities/TimelineExtensions.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/BoardLocationTargetDetector.h"
#include "sim/core/targeting/LaneChecker.h"
#include "sim/core/targeting/RangeUtil.h"
#include "sim/core/targeting/TargetCriteriaEvaluator.h"
#include "sim/core/targeting/TargetDetector.h"
#include "sim/core/targeting/TargetingImmunityUtil.h"
#include "sim/core/targeting/TargetPrioritizer.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void AddAllUnits(GameContext& context, TargetIds& targets, const GameEntity& unit, TargetType targeting) {
    for (const GameEntity& target : UnitFinder::GetAllUnitsInTargetingGroup(context, targeting, unit))
        targets.Add(target.Id());
}

template <class Test>
void RemoveIf(TargetIds& targets, Test isUnwanted) {
    targets.erase(std::remove_if(targets.begin(), targets.end(), isUnwanted), targets.end());
}

void RemoveImmuneAndNonMatchingTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                                       const TargetingDefinition& targeting) {
    RemoveIf(targets, [&](InstanceId id) {
        const GameEntity* target = context.SimObjects.FindSimObject(id);
        return target == nullptr ||
               !TargetingImmunityUtil::UnitIsTargetableBy(*target, targeting.Tags(), unit) ||
               !TargetCriteriaEvaluator::MatchesCriteria(targeting, *target, unit);
    });
}

void RemoveLostTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                       const TargetingDefinition& targeting) {
    TargetIds valid;
    TargetSetter::AddAllTargetsForStrategy(context, valid, unit, targeting);
    RemoveImmuneAndNonMatchingTargets(context, valid, unit, targeting);
    RemoveIf(targets, [&](int32_t id) { return std::find(valid.begin(), valid.end(), id) == valid.end(); });
}

int32_t CalculateNumMaxTargets(GameContext& context, const GameEntity& unit,
                               const TargetingDefinition& targeting) {
    if (!targeting.UseMinMaxTargets()) return targeting.MaxTargets();
    return RangeUtil::ChooseInRange(context.Rng, EffectContext(unit), targeting.MinMaxTargets());
}

}  // namespace

const TargetIds& TargetSetter::ChooseTargets(GameContext& context, GameEntity& ability,
                                             const AbilityTimelineDefinition& timeline) {
    const TargetingDefinition& targeting =
        TimelineExtensions::GetTargetingDefinition(timeline, *ability.AbilityDefinition);
    TargetIds& targets = *ability.Get<TargetsComponent>().MutableTargets();
    if (targeting.IsLockedToTargets())
        RemoveLostTargets(context, targets, *ability.UnitEntity, targeting);
    else
        SetTargets(context, targets, *ability.UnitEntity, targeting);
    return targets;
}

void TargetSetter::SetTargets(GameContext& context, GameEntity& ability,
                              const TargetingDefinition& targeting) {
    SetTargets(context, *ability.Get<TargetsComponent>().MutableTargets(), *ability.UnitEntity, targeting);
}

void TargetSetter::SetTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                              const TargetingDefinition& targeting) {
    targets.Clear();
    switch (targeting.Targeting()) {
        case TARGET_TYPE_SELF:
            targets.Add(unit.Id());
            return;
        case TARGET_TYPE_PUSHEE:
            if (const auto* pusher = unit.Find<PusherComponent>()) targets.Add(pusher->PusheeId());
            return;
        default:
            AddAllTargetsForStrategy(context, targets, unit, targeting);
            RemoveUnactionableTargets(context, targets, unit, targeting);
    }
}

void TargetSetter::AddAllTargetsForStrategy(GameContext& context, TargetIds& targets, const GameEntity& unit,
                                            const TargetingDefinition& targeting) {
    switch (targeting.TargetingStrategy().Strategy_case()) {
        case TargetingStrategyDefinition::kTargetPattern:
            return TargetDetector::AddOverlappingTargets(context, targets, unit, targeting);
        case TargetingStrategyDefinition::kLane:
            return LaneChecker::AddAllTargets(context, targets, unit, targeting);
        case TargetingStrategyDefinition::kAllUnits:
            return AddAllUnits(context, targets, unit, targeting.Targeting());
        case TargetingStrategyDefinition::kBoardLocation:
            return BoardLocationTargetDetector::AddCells(context, targets, unit, targeting);
        case TargetingStrategyDefinition::STRATEGY_NOT_SET:
            return;
    }
}

void TargetSetter::RemoveUnactionableTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                                             const TargetingDefinition& targeting) {
    RemoveImmuneAndNonMatchingTargets(context, targets, unit, targeting);
    TargetPrioritizer::PrioritizeTargets(context, targets, unit, targeting.Priority());
    const int32_t maxTargets = CalculateNumMaxTargets(context, unit, targeting);
    targets.Truncate(std::clamp(maxTargets, 0, targets.size()));
}

}  // namespace TallowSimCoreLib::Game
