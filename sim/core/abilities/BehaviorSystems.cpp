#include "sim/core/abilities/BehaviorSystems.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/abilities/AbilityDestroyer.h"
#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/abilities/UnitAbilities.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "simcore/components/ForcePrioritizeAbilityBehaviorComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

// Ends the cooldowns of the ability that the unit is forced to run. Returns the ability if it can fire now,
// or else null.
GameEntity* ActivateForcedPrimaryAbility(GameContext& context, GameEntity& unit) {
    const int32_t abilityId = unit.Get<ForcePrioritizeAbilityBehaviorComponent>().AbilityId();
    for (auto [entry, ability] : UnitAbilities(unit)) {
        if (entry.BehaviorType() != PRIMARY_ABILITY_TYPE || entry.AbilityId() != abilityId) continue;

        unit.Remove<ForcePrioritizeAbilityBehaviorComponent>();
        unit.RemoveIfPresent<AllAbilityCooldownComponent>();
        ability.RemoveIfPresent<ActionCooldownComponent>();
        ability.RemoveIfPresent<AbilityUsesCooldownComponent>();
        return AbilityEvaluator::CanTriggerPrimary(context, entry, ability) ? &ability : nullptr;
    }
    return nullptr;
}

}  // namespace

void BehaviorSystem::Update() {
    if (!context.EndOfGameDataTracker.HasDisabledUnitBehaviors) UpdatableSimSystem::Update();
}

void BehaviorSystem::Update(GameEntity& unit) {
    AbilityEvaluator::SetSecondaryAbilitiesToAttacking(context, unit);
    UnitStateEvaluator::EvaluateStateBasedOnPrimaryAbility(context, unit, _prioritizer);
}

ForceAbilityUnitBehaviorSystem::ForceAbilityUnitBehaviorSystem(GameContext& context)
    : BehaviorSystem(context, GameMatcher::ActiveForceAbilityUnit, ActivateForcedPrimaryAbility) {}

void InactiveUnitBehaviorSystem::Update(GameEntity& unit) {
    unit.Set<MovingComponent>(false);
    AbilityLifecycleUtil::PauseAllAbilitiesForUnit(unit);
    AbilityEvaluator::SetSecondaryAbilitiesToAttacking(context, unit);
    GameEntity* ability = UnitStateEvaluator::GetActivePrimaryAbility(
        context, unit, AbilityEvaluator::FindTriggerablePrimaryAbility);
    if (ability != nullptr)
        UnitStateEvaluator::SetUnitToAttacking(unit, *ability);
    else
        unit.Set<AttackingComponent>(false);
}

void ChangeUnitBehaviorSystem::Update(GameEntity& unit) {
    const int32_t behaviorId = unit.Get<WillChangeBehaviorComponent>().NewBehaviorId();
    while (!unit.AbilityEntities.empty())
        AbilityDestroyer::DestroyAbility(context, unit, 0);
    AbilityApplier::ApplyDefaultAbilities(context, unit, behaviorId);
    auto& component = unit.Get<UnitComponent>();
    component.SetPreviousBehaviorId(component.BehaviorId());
    component.SetBehaviorId(behaviorId);
    unit.Remove<WillChangeBehaviorComponent>();
}

}  // namespace TallowSimCoreLib::Systems
