#pragma once

#include <vector>

#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/runtime/GameContext.h"

class AbilityEntry;

namespace TallowSimCoreLib::Game {

// Which of a unit's abilities may fire now. An inactive unit has only those that are made for it. Every
// ability is asked, in the order of the unit's list, even when an earlier one has been found: the answers may
// cost random numbers.
namespace AbilityEvaluator {

// A unit runs one primary ability at a time. Null if none may fire.
GameEntity* FindTriggerablePrimaryAbility(GameContext& context, GameEntity& unit);        // the first
GameEntity* FindRandomTriggerablePrimaryAbility(GameContext& context, GameEntity& unit);  // by weight

bool CanTriggerPrimary(GameContext& context, const AbilityEntry& entry, GameEntity& ability);

// The one that it runs, or null.
GameEntity* FindAlreadyAttackingPrimary(GameEntity& unit);

// Besides these, it runs all secondary abilities that it can.
void SetSecondaryAbilitiesToAttacking(GameContext& context, GameEntity& unit);

// Those that answer what has happened.
std::vector<GameEntity*> FindTriggerableReactionaryAbilities(GameContext& context, GameEntity& unit,
                                                             const TriggerContext& triggerContext);

void SetPrimaryAbilityToAttacking(GameEntity& ability);
void SetPrimaryAbilityToNotAttacking(GameContext& context, GameEntity& ability);

}  // namespace AbilityEvaluator

}  // namespace TallowSimCoreLib::Game
