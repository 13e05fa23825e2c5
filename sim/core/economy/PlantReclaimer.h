#pragma once

#include "sim/core/economy/PercentRemainder.h"
#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class ReclaimPlantMessage;
class ShovelConfig;
class UnitDefinition;

namespace TallowSimCoreLib::Game {

// The player digs a plant up with the shovel, and gets some of its cost back.
namespace PlantReclaimer {
TallowSimErrorCode ReclaimPlant(GameContext& context, const ReclaimPlantMessage& message);
}

// The sun that the player gets back for a plant. The client shows it in advance.
namespace PlantReclaimUtils {

// Returns whole suns, and the rest as a percentage of the amount that falls from the sky at a time.
PercentRemainder CalculateCostToReturn(const UnitDefinition& plant, const ShovelConfig& shovel,
                                       int32_t sunIncrementValue);

uint32_t CalculateCostToReturn(const UnitDefinition& plant);  // returns half of the plant's cost

}  // namespace PlantReclaimUtils

}  // namespace TallowSimCoreLib::Game
