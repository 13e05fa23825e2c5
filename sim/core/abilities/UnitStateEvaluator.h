#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// A unit attacks while it runs a primary ability. Otherwise it moves, or stands idle if it cannot.
namespace UnitStateEvaluator {

// Finds the ability that the unit should run, or null.
using PrimaryAbilityPrioritizer = GameEntity* (*)(GameContext& context, GameEntity& unit);

void EvaluateStateBasedOnPrimaryAbility(GameContext& context, GameEntity& unit,
                                        PrimaryAbilityPrioritizer prioritizer);

// An ability that runs stays chosen until it is over or loses its place to another. Only then is the
// prioritizer asked.
GameEntity* GetActivePrimaryAbility(GameContext& context, GameEntity& unit,
                                    PrimaryAbilityPrioritizer prioritizer);

void SetUnitToAttacking(GameEntity& unit, GameEntity& primaryAbility);

}  // namespace UnitStateEvaluator

}  // namespace TallowSimCoreLib::Game
