#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Bonuses that count something during a battle. At its end, they pay a percentage of the total score of its
// zombies.

// For kills by plants whose damage type is effective against the zombie.
namespace ElementalBonus {
void HandleZombieKilled(GameContext& context, const GameEntity& zombie);
void Pay(GameContext& context);
}  // namespace ElementalBonus

// For the kills in the lane that has the most.
namespace HerdingBonus {
void HandleZombieKilled(GameContext& context, const GameEntity& zombie);
void Pay(GameContext& context);
}  // namespace HerdingBonus

// For each lane through which no zombie got to the house.
namespace LaneDefenseBonus {
void HandleZombieRemovedFromLane(GameContext& context, const GameEntity& zombie);
void Pay(GameContext& context);
}  // namespace LaneDefenseBonus

// For the health that the boss loses before the first plant is damaged or dug up.
namespace FirstStrikeBonus {
void HandleZombieKilled(GameContext& context, const GameEntity& zombie);
void HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload, const GameEntity& target,
                             int32_t damage);
void TryEndFirstStrike(GameContext& context);
void HandleEndOfStage(GameContext& context);
void Pay(GameContext& context);
}  // namespace FirstStrikeBonus

// For damage that plants have taken, minus a penalty for plants that were killed.
namespace EnduranceBonus {
void HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload, const GameEntity& target,
                             int32_t damage);
void HandlePlantKilled(GameContext& context, const GameEntity& plant);
void Pay(GameContext& context);
}  // namespace EnduranceBonus

// For each second that the battle was shorter than its target.
namespace QuickWinBonus {
void Pay(GameContext& context);
}

}  // namespace TallowSimCoreLib::Game
