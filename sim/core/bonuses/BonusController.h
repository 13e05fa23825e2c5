#pragma once

#include "sim/core/ending/GameEnder.h"
#include "sim/core/runtime/GameContext.h"

class GameSimDefinition;

namespace TallowSimCoreLib::Game::BonusController {

// Tells the bonuses of the battle's game mode what happens, in the order in which it lists them. Which bonus
// hears what is a table in BonusController.cpp; all that they remember is in the scoring records.

void SetActiveBonuses(GameContext& context, const GameSimDefinition& definition);

void HandlePlantSpawned(GameContext& context, const GameEntity& plant);
void HandlePlantKilled(GameContext& context, const GameEntity& plant);
void HandleZombieKilled(GameContext& context, const GameEntity& zombie);
void HandleZombieRemovedFromLane(GameContext& context, const GameEntity& zombie);
void HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload, const GameEntity& target,
                             int32_t damage);
void HandleShovelUsed(GameContext& context);
void HandleUpdateWhenUnitsMoved(GameContext& context);

// Those that are shares of the whole battle's score are paid when its last stage is won.
void HandleEndOfStage(GameContext& context, GameEndType endType);

}  // namespace TallowSimCoreLib::Game::BonusController
