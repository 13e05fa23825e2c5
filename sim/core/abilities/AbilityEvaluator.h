#pragma once

#include <vector>

#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/runtime/GameContext.h"

class AbilityEntry;

namespace TallowSimCoreLib::Game {

// Functions that find out which of a unit's abilities may fire now. An inactive unit can fire only abilities
// with CanActivateOnInactiveUnit. Every ability is checked, in the order of the unit's list, even after one
// has been found, because the checks may draw random numbers.
namespace AbilityEvaluator {

// FindTriggerablePrimaryAbility returns the first primary ability that may fire.
// FindRandomTriggerablePrimaryAbility chooses a random one, by weight. Both return null if no primary ability
// may fire. A unit runs only one primary ability at a time.
GameEntity* FindTriggerablePrimaryAbility(GameContext& context, GameEntity& unit);
GameEntity* FindRandomTriggerablePrimaryAbility(GameContext& context, GameEntity& unit);

bool CanTriggerPrimary(GameContext& context, const AbilityEntry& entry, GameEntity& ability);

// Returns the primary ability that the unit is running, or null.
GameEntity* FindAlreadyAttackingPrimary(GameEntity& unit);

// Starts all secondary abilities that may fire. They run at the same time as the primary ability.
void SetSecondaryAbilitiesToAttacking(GameContext& context, GameEntity& unit);

// Returns the abilities that react to the event and may fire.
std::vector<GameEntity*> FindTriggerableReactionaryAbilities(GameContext& context, GameEntity& unit,
                                                             const TriggerContext& triggerContext);

void SetPrimaryAbilityToAttacking(GameEntity& ability);
void SetPrimaryAbilityToNotAttacking(GameContext& context, GameEntity& ability);

}  // namespace AbilityEvaluator

}  // namespace TallowSimCoreLib::Game
