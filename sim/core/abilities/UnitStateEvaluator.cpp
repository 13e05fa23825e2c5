#include "sim/core/abilities/UnitStateEvaluator.h"

#include "sim/core/abilities/AbilityEvaluator.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/movement/MovementBehaviorDecider.h"
#include "simcore/components/States.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void SetUnitToMoving(GameContext& context, GameEntity& unit) {
    const bool wasMoving = unit.Has<MovingComponent>();
    const bool isMoving = MovementBehaviorDecider::ShouldMove(unit);
    unit.Set<MovingComponent>(isMoving);
    unit.Set<AttackingComponent>(false);
    unit.Get<LastActionComponent>().SetActionId(InstanceId::InvalidId);
    if (isMoving == wasMoving) return;

    const InstanceId id = unit.Id();
    if (isMoving)
        context.Output.Dispatch(MoveBehaviorStartedEventArgs{.InstanceId = id});
    else
        context.Output.Dispatch(IdleBehaviorStartedEventArgs{.InstanceId = id});
}

}  // namespace

void UnitStateEvaluator::EvaluateStateBasedOnPrimaryAbility(GameContext& context, GameEntity& unit,
                                                            PrimaryAbilityPrioritizer prioritizer) {
    GameEntity* ability = GetActivePrimaryAbility(context, unit, prioritizer);
    if (ability == nullptr) return SetUnitToMoving(context, unit);

    ability->Set<PausedAbilityComponent>(false);
    SetUnitToAttacking(unit, *ability);
}

GameEntity* UnitStateEvaluator::GetActivePrimaryAbility(GameContext& context, GameEntity& unit,
                                                        PrimaryAbilityPrioritizer prioritizer) {
    if (GameEntity* running = AbilityEvaluator::FindAlreadyAttackingPrimary(unit)) {
        if (running->Has<EnabledAbilityComponent>()) return running;
        AbilityEvaluator::SetPrimaryAbilityToNotAttacking(context, *running);
    }

    GameEntity* chosen = prioritizer(context, unit);
    if (chosen != nullptr) AbilityEvaluator::SetPrimaryAbilityToAttacking(*chosen);
    return chosen;
}

// Makes the unit attack with this ability. The ability counts as started only if it is the one that the unit
// started last. Any other ability must start again, even if it has started before.
void UnitStateEvaluator::SetUnitToAttacking(GameEntity& unit, GameEntity& primaryAbility) {
    primaryAbility.Set<AbilityStartedComponent>(primaryAbility.Id() ==
                                                unit.Get<LastActionComponent>().ActionId());
    unit.Set<MovingComponent>(false);
    unit.Set<AttackingComponent>();
}

}  // namespace TallowSimCoreLib::Game
