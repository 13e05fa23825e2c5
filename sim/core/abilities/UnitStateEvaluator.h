#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// A unit attacks while it runs a primary ability. Otherwise it moves, or stands idle if it cannot move.
namespace UnitStateEvaluator {

// Finds the ability that the unit should run, or null.
using PrimaryAbilityPrioritizer = GameEntity* (*)(GameContext& context, GameEntity& unit);

void EvaluateStateBasedOnPrimaryAbility(GameContext& context, GameEntity& unit,
                                        PrimaryAbilityPrioritizer prioritizer);

// Returns the primary ability that the unit is running. If there is no such ability, or if it has been
// disabled, asks the prioritizer for another ability.
GameEntity* GetActivePrimaryAbility(GameContext& context, GameEntity& unit,
                                    PrimaryAbilityPrioritizer prioritizer);

void SetUnitToAttacking(GameEntity& unit, GameEntity& primaryAbility);

}  // namespace UnitStateEvaluator

}  // namespace TallowSimCoreLib::Game
