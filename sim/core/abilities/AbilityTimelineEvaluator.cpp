#include "sim/core/abilities/AbilityTimelineEvaluator.h"

#include <algorithm>

#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/abilities/TimelineExtensions.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/ConstraintEvaluator.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/payloads/SharedProcChanceConstraintEvaluator.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/targeting/TargetSetter.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/ActionCycleComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

const AbilityTimelineGroupDefinition& GetCurrentGroup(const GameEntity& ability) {
    return ability.AbilityDefinition
        ->TimelineGroups()[ability.Get<AbilityTimelineTrackerComponent>().TimelineGroupIndex()];
}

void SetTargets(GameContext& context, GameEntity& ability, const AbilityTimelineDefinition& timeline) {
    TargetSetter::SetTargets(
        context, ability, TimelineExtensions::GetTargetingDefinition(timeline, *ability.AbilityDefinition));
}

InstanceId GetMainTargetId(const GameEntity& ability) {
    const auto& targets = ability.Get<TargetsComponent>().Targets();
    return targets.empty() ? InstanceId::InvalidId : InstanceId(targets[0]);
}

// Returns the index of the timeline group to play. Always chooses targets for every group, because replays
// depend on the random numbers that this draws.
int ChooseTimelineGroup(GameContext& context, GameEntity& ability) {
    const auto& groups = ability.AbilityDefinition->TimelineGroups();
    const EffectContext effectContext(*ability.UnitEntity);
    SharedProcChanceConstraintEvaluator evaluated(ConstraintPlace::TimelineGroup);
    for (int i = 0; i < groups.size(); ++i) {
        SetTargets(context, ability, groups[i].Timelines()[0]);
        const bool areMet = ConstraintEvaluator::AllMet(
            groups[i].Constraints(), ConstraintPlace::TimelineGroup,
            {.Context = context, .Self = effectContext, .TargetId = GetMainTargetId(ability)});
        evaluated.Add(i, areMet, groups[i].Constraints(), effectContext);
    }
    evaluated.EvaluateSharedProcChanceConstraints(context.Rng);
    if (const std::optional<int> chosen = evaluated.LowestMetIndex()) return *chosen;

    SetTargets(context, ability, groups[0].Timelines()[0]);
    return 0;
}

// Returns the duration at normal attack speed.
AttackCycleDuration GetDuration(const AbilityTimelineGroupDefinition& group,
                                const EffectContext& effectContext) {
    AttackCycleDuration duration = {0, 0};
    for (const AbilityTimelineDefinition& timeline : group.Timelines()) {
        const ActionCycleDefinition& cycle = timeline.ActionCycle();
        const int32_t loopTimeInMs = effectContext.Calculate(cycle.AdditionalActionsPerCycle()) *
                                     effectContext.Calculate(cycle.ScalableDelayBetweenActionsInMs());
        duration.LoopTimeInMs += loopTimeInMs;
        duration.TotalTimeInMs += std::max(effectContext.Calculate(cycle.ScalableIntervalInMs()),
                                           cycle.ActionDelayInMs() + loopTimeInMs);
    }
    return duration;
}

bool IsUnaffectedByAttackSpeed(const AbilityTimelineGroupDefinition& group) {
    return std::any_of(group.Timelines().begin(), group.Timelines().end(),
                       [](const AbilityTimelineDefinition& timeline) {
                           return timeline.ActionCycle().IsUnaffectedByAttackSpeed();
                       });
}

void SendAttackCycleStartedMessage(GameContext& context, const GameEntity& ability) {
    const auto& component = ability.Get<AbilityComponent>();
    const AbilityTimelineGroupDefinition& group = GetCurrentGroup(ability);
    context.Output.Dispatch(AttackCycleStartedEventArgs{
        .InstanceId = component.SourceId(),
        .AbilityId = component.AbilityId(),
        .IsPrimary = ability.Has<PrimaryAbiltyComponent>(),
        .TargetId = GetMainTargetId(ability),
        .AnimLinkId = group.AnimationType(),
        .Duration = GetDuration(group, EffectContext(*ability.UnitEntity)),
        .IsUnaffectedByAttackSpeed = IsUnaffectedByAttackSpeed(group),
        .PlayAnimationWhileStunned = ability.AbilityDefinition->PlayAnimationWhileStunned()});
}

}  // namespace

void AbilityTimelineEvaluator::TrackTimeline(GameContext& context, GameEntity& ability) {
    if (ability.Has<AbilityTimelineTrackerComponent>())
        return SetTargets(context, ability, GetCurrentTimeline(ability));

    InitializeTimelineWithTargets(context, ability);
    AbilityLifecycleUtil::AddEnemyImmunityIfApplicable(context, ability);
    AbilityLifecycleUtil::ConsumeCharge(context, ability);
    SendAttackCycleStartedMessage(context, ability);
}

void AbilityTimelineEvaluator::InitializeTimelineWithTargets(GameContext& context, GameEntity& ability) {
    const int group = ChooseTimelineGroup(context, ability);
    ability.Add<AbilityTimelineTrackerComponent>().SetTimelineGroupIndex(group);
}

const AbilityTimelineDefinition& AbilityTimelineEvaluator::GetCurrentTimeline(const GameEntity& ability) {
    return GetCurrentGroup(ability)
        .Timelines()[ability.Get<AbilityTimelineTrackerComponent>().TimelineIndex()];
}

bool AbilityTimelineEvaluator::IsLastTimelineInGroup(const GameEntity& ability) {
    return GetCurrentGroup(ability).Timelines().size() ==
           ability.Get<AbilityTimelineTrackerComponent>().TimelineIndex() + 1;
}

}  // namespace TallowSimCoreLib::Game
