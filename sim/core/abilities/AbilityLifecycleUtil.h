#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// The steps in the life of an ability. One that is chosen is attacking; it has started once it was its turn,
// runs through the timelines of one of its groups, stops, and cools down.
namespace AbilityLifecycleUtil {

void SetAbilityToAttacking(GameEntity& ability);
void StartAbility(GameEntity& ability);
void StopAbility(GameContext& context, GameEntity& ability);

// Those that go on while the unit is inactive are left alone.
void StopAllAbilitiesForUnit(GameContext& context, GameEntity& unit);
void PauseAllAbilitiesForUnit(GameEntity& unit);

void ConsumeCharge(GameContext& context, GameEntity& ability);
void AddCooldown(GameEntity& ability, int32_t timeInMs);

// After its last action: the ability cools down, and the unit is free for another.
void UpdateStateAfterActionsComplete(GameContext& context, GameEntity& ability);

// Some abilities protect their unit from enemies while they run.
void AddEnemyImmunityIfApplicable(GameContext& context, const GameEntity& ability);
void RemoveEnemyImmunityIfApplicable(GameContext& context, const GameEntity& ability);
void StopAllProtectingAbilities(GameContext& context);

}  // namespace AbilityLifecycleUtil

}  // namespace TallowSimCoreLib::Game
