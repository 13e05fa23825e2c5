#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

enum class GameEndType { Lose, Win };

namespace GameEnder {

// The first end of a battle stands: later ones in the same tick change nothing more.
void EndGame(GameContext& context, GameEndType endType);

}  // namespace GameEnder

}  // namespace TallowSimCoreLib::Game
