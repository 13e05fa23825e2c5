#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// The steps in the life of an ability. When an ability is chosen, it gets AttackingComponent. Then it starts,
// runs through the timelines of one of its groups, stops, and cools down.
namespace AbilityLifecycleUtil {

void SetAbilityToAttacking(GameEntity& ability);
void StartAbility(GameEntity& ability);
void StopAbility(GameContext& context, GameEntity& ability);

// These functions stop or pause all abilities of the unit, except those that also work while the unit is
// inactive.
void StopAllAbilitiesForUnit(GameContext& context, GameEntity& unit);
void PauseAllAbilitiesForUnit(GameEntity& unit);

void ConsumeCharge(GameContext& context, GameEntity& ability);
void AddCooldown(GameEntity& ability, int32_t timeInMs);

// Call this after the last action of an ability. The ability then cools down, and its unit can start another.
void UpdateStateAfterActionsComplete(GameContext& context, GameEntity& ability);

// Some abilities protect their unit from enemies while they run. AddEnemyImmunityIfApplicable begins this
// protection, and RemoveEnemyImmunityIfApplicable ends it. StopAllProtectingAbilities stops all such
// abilities in the battle.
void AddEnemyImmunityIfApplicable(GameContext& context, const GameEntity& ability);
void RemoveEnemyImmunityIfApplicable(GameContext& context, const GameEntity& ability);
void StopAllProtectingAbilities(GameContext& context);

}  // namespace AbilityLifecycleUtil

}  // namespace TallowSimCoreLib::Game
