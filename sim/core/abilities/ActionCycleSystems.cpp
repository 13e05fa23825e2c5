#include "sim/core/abilities/ActionCycleSystems.h"

#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/abilities/AbilityResolver.h"
#include "sim/core/abilities/AbilityTimelineEvaluator.h"
#include "sim/core/abilities/ElapsedTimeUtils.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/targeting/RangeUtil.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/ActionCycleComponent.proto.h"
#include "simcore/components/States.proto.h"

namespace TallowSimCoreLib {

void ActionCycleUtil::StopActionCycle(GameContext& context, GameEntity& ability) {
    ability.RemoveIfPresent<ActionCycleComponent>();
    if (AbilityTimelineEvaluator::IsLastTimelineInGroup(ability)) {
        AbilityLifecycleUtil::StopAbility(context, ability);
        AbilityLifecycleUtil::UpdateStateAfterActionsComplete(context, ability);
    } else {
        auto& tracker = ability.Get<AbilityTimelineTrackerComponent>();
        tracker.SetTimelineIndex(tracker.TimelineIndex() + 1);
    }
}

namespace Systems {

namespace {

void StartAttackCycle(GameEntity& ability) {
    const EffectContext effectContext(*ability.UnitEntity);
    const ActionCycleDefinition& definition =
        AbilityTimelineEvaluator::GetCurrentTimeline(ability).ActionCycle();
    auto& cycle = ability.Add<ActionCycleComponent>();
    cycle.SetDurationMs(effectContext.Calculate(definition.ScalableIntervalInMs()));
    cycle.SetActionTimeMs(definition.ActionDelayInMs() + TallowSimTime::TickIntervalMs.Floor());
    cycle.SetRemainingActionsToTake(effectContext.Calculate(definition.AdditionalActionsPerCycle()) + 1);
    cycle.SetDelayTimeMs(effectContext.Calculate(definition.ScalableDelayBetweenActionsInMs()));
}

int32_t GetSpeedPercent(const GameEntity& ability) {
    const bool ignoresAttackSpeed =
        !ability.Has<PrimaryAbiltyComponent>() ||
        AbilityTimelineEvaluator::GetCurrentTimeline(ability).ActionCycle().IsUnaffectedByAttackSpeed();
    return ignoresAttackSpeed ? 100 : StatCalculator::Calculate(*ability.UnitEntity, ATTACK_SPEED_RAW_STAT);
}

void Act(GameEntity& ability, ActionCycleComponent& cycle) {
    const auto& tracker = ability.Get<AbilityTimelineTrackerComponent>();
    auto& actions = ability.Replace<GenerateActionsComponent>();
    actions.SetTimelineGroupIndex(tracker.TimelineGroupIndex());
    actions.SetTimelineIndex(tracker.TimelineIndex());
    cycle.SetActionTimeMs(cycle.ActionTimeMs() + cycle.DelayTimeMs());
    cycle.SetRemainingActionsToTake(cycle.RemainingActionsToTake() - 1);
}

}  // namespace

void StartActionSystem::Update(GameEntity& ability) {
    if (!ability.AbilityDefinition->HasRandomDelayBeforeStarting())
        return AbilityLifecycleUtil::StartAbility(ability);

    const int32_t delayInMs = RangeUtil::ChooseInRange(context.Rng, context.Parameters.ActionDelay);
    ability.Add<WaitingToStartComponent>().SetTicksRemaining(TallowSimTime::ConvertMsToTicks(delayInMs));
}

void ActionCycleSystem::Update(GameEntity& ability) {
    if (!ability.Has<ActionCycleComponent>()) {
        AbilityTimelineEvaluator::TrackTimeline(context, ability);
        StartAttackCycle(ability);
    }

    auto& cycle = ability.Get<ActionCycleComponent>();
    const FixedPoint elapsedTimeInMs = ElapsedTimeUtils::GetNewElapsedTime(
        FixedPoint::FromRaw(cycle.ElapsedTimeMs()), GetSpeedPercent(ability));
    cycle.SetElapsedTimeMs(elapsedTimeInMs.Raw);
    if (cycle.RemainingActionsToTake() > 0 && elapsedTimeInMs.Floor() >= cycle.ActionTimeMs())
        Act(ability, cycle);
    if (cycle.RemainingActionsToTake() <= 0 && elapsedTimeInMs.Floor() >= cycle.DurationMs())
        ActionCycleUtil::StopActionCycle(context, ability);
}

// Removes AttackingComponent, so that the unit chooses an ability again before it acts: the target may have
// disappeared during the wait.
void ActionWaitingToStartSystem::OnCounterComplete(GameEntity& ability) {
    ability.Set<AttackingComponent>(false);
    AbilityLifecycleUtil::StartAbility(ability);
}

void ActionSystem::Update(GameEntity& ability) {
    const GenerateActionsComponent due = ability.Get<GenerateActionsComponent>();
    AbilityResolver::GeneratePayloadsForAbility(context, ability, due.TimelineGroupIndex(),
                                                due.TimelineIndex());
    ability.Remove<GenerateActionsComponent>();
    if (!ability.Has<AttackingComponent>()) PayloadDestroyer::CleanupProjectileConsumer(context, ability);
}

}  // namespace Systems

}  // namespace TallowSimCoreLib
