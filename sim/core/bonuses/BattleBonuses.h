#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Bonuses that count something during a battle, and add points to the score when the second and last stage is
// won. The points are a percentage of the total score of all zombies in the battle.

// Adds points for kills by plants whose damage type is effective against the zombie.
namespace ElementalBonus {
void HandleZombieKilled(GameContext& context, const GameEntity& zombie);
void Pay(GameContext& context);
}  // namespace ElementalBonus

// Adds points for the kills in the lane with the most kills.
namespace HerdingBonus {
void HandleZombieKilled(GameContext& context, const GameEntity& zombie);
void Pay(GameContext& context);
}  // namespace HerdingBonus

// Adds points for each lane in which no zombie reached the house.
namespace LaneDefenseBonus {
void HandleZombieRemovedFromLane(GameContext& context, const GameEntity& zombie);
void Pay(GameContext& context);
}  // namespace LaneDefenseBonus

// Adds points for the health that the boss loses until a plant is damaged or dug up. What happens before the
// boss arrives does not count.
namespace FirstStrikeBonus {
void HandleZombieKilled(GameContext& context, const GameEntity& zombie);
void HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload, const GameEntity& target,
                             int32_t damage);
void TryEndFirstStrike(GameContext& context);
void HandleEndOfStage(GameContext& context);
void Pay(GameContext& context);
}  // namespace FirstStrikeBonus

// Adds points for damage that plants have taken, minus a penalty for plants that were killed.
namespace EnduranceBonus {
void HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload, const GameEntity& target,
                             int32_t damage);
void HandlePlantKilled(GameContext& context, const GameEntity& plant);
void Pay(GameContext& context);
}  // namespace EnduranceBonus

// Adds points for each second by which the battle was shorter than the target time.
namespace QuickWinBonus {
void Pay(GameContext& context);
}

}  // namespace TallowSimCoreLib::Game
