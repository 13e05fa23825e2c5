#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class MovePlantMessage;
class SwapPlantsMessage;

// Functions that carry out the player's inputs for moving plants on the board.
namespace TallowSimCoreLib::Game {

namespace PlantMover {
TallowSimErrorCode MovePlant(GameContext& context, const MovePlantMessage& message);
}

namespace PlantSwapper {
TallowSimErrorCode SwapPlants(GameContext& context, const SwapPlantsMessage& message);
}

}  // namespace TallowSimCoreLib::Game
