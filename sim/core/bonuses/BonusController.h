#pragma once

#include "sim/core/ending/GameEnder.h"
#include "sim/core/runtime/GameContext.h"

class GameSimDefinition;

namespace TallowSimCoreLib::Game::BonusController {

// The Handle functions tell the bonuses what has happened in the battle. Each of them calls only the bonuses
// that need this information, in the order in which the game mode lists them. A table in BonusController.cpp
// says which bonus needs which information. The bonuses keep all their data in the scoring records.

void SetActiveBonuses(GameContext& context, const GameSimDefinition& definition);

void HandlePlantSpawned(GameContext& context, const GameEntity& plant);
void HandlePlantKilled(GameContext& context, const GameEntity& plant);
void HandleZombieKilled(GameContext& context, const GameEntity& zombie);
void HandleZombieRemovedFromLane(GameContext& context, const GameEntity& zombie);
void HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload, const GameEntity& target,
                             int32_t damage);
void HandleShovelUsed(GameContext& context);
void HandleUpdateWhenUnitsMoved(GameContext& context);

// Tells the bonuses that the stage has ended. After a win in the second stage, which is the last, also pays
// the bonuses of the whole battle. Call this at the end of every stage.
void HandleEndOfStage(GameContext& context, GameEndType endType);

}  // namespace TallowSimCoreLib::Game::BonusController
