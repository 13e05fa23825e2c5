/*
 * Tells whether a decided battle may end, by looking for entities that still have something to do.
 * The same call also stops the abilities' action cycles, once none of them has to be waited for or
 * the time is up.
 */
#include "sim/core/ending/EndOfGameActionChecker.h"

#include "sim/core/abilities/AbilityTimelineEvaluator.h"
#include "sim/core/abilities/ActionCycleSystems.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "simcore/components/ActionCycleComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

constexpr Matcher kActions =
    AnyOf<ProjectileComponent, PayloadComponent, DoActionComponent, BounceMovementComponent>()
        .NoneOf<OrbiterComponent>();
// Only orbiters with a lifespan are waited for, since the others have no end to wait for.
constexpr Matcher kOrbiters = AllOf<ProjectileComponent, OrbiterComponent, LifespanComponent>();
constexpr Matcher kAttackingPlants = AllOf<PlantComponent, AttackingComponent>();
constexpr Matcher kTimelines = AllOf<AbilityTimelineTrackerComponent>();

bool IsWaiting(const GameEntity& ability) {
    if (ability.Has<PausedAbilityComponent>()) return false;
    const ActionCycleComponent* cycle = ability.Find<ActionCycleComponent>();
    return !AbilityTimelineEvaluator::IsLastTimelineInGroup(ability) || cycle == nullptr ||
           cycle->RemainingActionsToTake() > 0;
}

bool StopTimelines(GameContext& context) {
    for (GameEntity& ability : context.GetGroup(kTimelines))
        ActionCycleUtil::StopActionCycle(context, ability);
    return true;
}

bool TimelinesAreComplete(GameContext& context) {
    // Checks every ability first, so that none is stopped while another is still busy.
    for (GameEntity& ability : context.GetGroup(kTimelines))
        if (IsWaiting(ability)) return false;
    return StopTimelines(context);
}

}  // namespace

bool EndOfGameActionChecker::AllActionsAreComplete(GameContext& context) {
    if (context.EndOfGameDataTracker.IsTimeoutComplete()) return StopTimelines(context);
    // The order keeps timelines running while something is in flight. They may already be stopped
    // when an orbiter or an attacking plant still makes the result false.
    return context.GetGroup(kActions).IsEmpty() && TimelinesAreComplete(context) &&
           context.GetGroup(kOrbiters).IsEmpty() && context.GetGroup(kAttackingPlants).IsEmpty();
}

}  // namespace TallowSimCoreLib::Game
