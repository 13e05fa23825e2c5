#pragma once

#include "sim/core/runtime/GameContext.h"

class CheatLoseGameMessage;
class CheatWinGameMessage;

namespace TallowSimCoreLib::Game {

enum class GameEndType { Lose, Win };

namespace GameEnder {

// Ends the battle. Only the first call counts: later calls do nothing.
void EndGame(GameContext& context, GameEndType endType);

void CheatWinGame(GameContext& context, const CheatWinGameMessage& message);
void CheatLoseGame(GameContext& context, const CheatLoseGameMessage& message);

}  // namespace GameEnder

}  // namespace TallowSimCoreLib::Game
