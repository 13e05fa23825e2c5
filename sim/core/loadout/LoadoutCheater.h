#pragma once

#include "sim/core/runtime/GameContext.h"

class CheatSetFirstStrikeChanceMessage;
class CheatSetTacoStrikeChanceMessage;

// Functions that carry out cheats for the player's seed packets.
namespace TallowSimCoreLib::Game::LoadoutCheater {

void SetFirstStrikeChance(GameContext& context, const CheatSetFirstStrikeChanceMessage& message);
void SetTacoStrikeChance(GameContext& context, const CheatSetTacoStrikeChanceMessage& message);

}  // namespace TallowSimCoreLib::Game::LoadoutCheater
