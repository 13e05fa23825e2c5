#include "sim/core/abilities/AbilityResolver.h"

#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "sim/core/abilities/AbilityEvaluator.h"
#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/abilities/AbilityTimelineEvaluator.h"
#include "sim/core/abilities/ActionGenerators.h"
#include "sim/core/abilities/UnitStateEvaluator.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/ActionCycleComponent.proto.h"
#include "simcore/components/AttackedComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

bool HasActionCycle(const GameEntity& ability) {
    const AbilityTimelineDefinition& timeline = ability.AbilityDefinition->TimelineGroups()[0].Timelines()[0];
    return EffectContext(*ability.UnitEntity).Calculate(timeline.ActionCycle().ScalableIntervalInMs()) > 0;
}

// Starts the ability. A unit runs only one primary ability at a time. So before a primary ability starts, the
// running one is stopped, even if it is the same ability.
void TriggerActionCycleReactiveAbility(GameContext& context, GameEntity& ability) {
    if (!ability.Has<PrimaryAbiltyComponent>()) return AbilityLifecycleUtil::SetAbilityToAttacking(ability);

    if (GameEntity* running = AbilityEvaluator::FindAlreadyAttackingPrimary(*ability.UnitEntity))
        AbilityEvaluator::SetPrimaryAbilityToNotAttacking(context, *running);
    AbilityEvaluator::SetPrimaryAbilityToAttacking(ability);
    UnitStateEvaluator::SetUnitToAttacking(*ability.UnitEntity, ability);
}

void TriggerActionlessReactiveAbility(GameContext& context, GameEntity& ability) {
    AbilityTimelineEvaluator::InitializeTimelineWithTargets(context, ability);
    const int32_t groupIndex = ability.Get<AbilityTimelineTrackerComponent>().TimelineGroupIndex();
    ability.Remove<AbilityTimelineTrackerComponent>();

    const AbilityTimelineGroupDefinition& group = ability.AbilityDefinition->TimelineGroups()[groupIndex];
    for (int i = 0; i < group.Timelines().size(); ++i)
        AbilityResolver::GeneratePayloadsForAbility(context, ability, groupIndex, i);
    AbilityLifecycleUtil::ConsumeCharge(context, ability);
    AbilityLifecycleUtil::UpdateStateAfterActionsComplete(context, ability);
    const auto& component = ability.Get<AbilityComponent>();
    context.Output.Dispatch(ActionlessAbilityTriggeredEventArgs{.SourceId = component.SourceId(),
                                                                .AbilityId = component.AbilityId(),
                                                                .AnimLinkId = group.AnimationType()});
}

}  // namespace

void AbilityResolver::TriggerReactionaryAbilities(GameContext& context, GameEntity& unit,
                                                  const TriggerContext& triggerContext) {
    for (GameEntity* ability :
         AbilityEvaluator::FindTriggerableReactionaryAbilities(context, unit, triggerContext))
        TriggerAbility(context, *ability, triggerContext);
}

void AbilityResolver::TriggerAbility(GameContext& context, GameEntity& ability,
                                     const TriggerContext& triggerContext) {
    ability.UnitEntity->Replace<AttackedComponent>().SetAttackerId(triggerContext.AttackerId);
    if (HasActionCycle(ability)) return TriggerActionCycleReactiveAbility(context, ability);

    TriggerActionlessReactiveAbility(context, ability);
    PayloadDestroyer::CleanupProjectileConsumer(context, ability);
}

void AbilityResolver::GeneratePayloadsForAbility(GameContext& context, GameEntity& ability,
                                                 int32_t timelineGroupIndex, int32_t timelineIndex) {
    const AbilityTimelineDefinition& timeline =
        ability.AbilityDefinition->TimelineGroups()[timelineGroupIndex].Timelines()[timelineIndex];
    ActionGenerators::CreatePayload(context, ability, timeline, timeline.ActionType());
    for (const ActionTypeDefinition& actionType : timeline.AdditionalActionTypes())
        ActionGenerators::CreatePayload(context, ability, timeline, actionType);
    ability.UnitEntity->RemoveIfPresent<SharedActionProcChanceComponent>();
}

}  // namespace TallowSimCoreLib::Game
