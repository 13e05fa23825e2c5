#pragma once

#include "sim/core/economy/PercentRemainder.h"
#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class ReclaimPlantMessage;
class ShovelConfig;
class UnitDefinition;

namespace TallowSimCoreLib::Game {

// Carries out the input with which the player digs a plant up, and gives SunPercentReturned percent of its
// cost back.
namespace PlantReclaimer {
TallowSimErrorCode ReclaimPlant(GameContext& context, const ReclaimPlantMessage& message);
}

// Calculates how much sun the player gets back for a plant that is dug up. The client shows this number
// before the player digs.
namespace PlantReclaimUtils {

// Returns the refund in whole suns, and the rest as a percentage of `sunIncrementValue`, which is the amount
// of sun that falls from the sky at a time.
PercentRemainder CalculateCostToReturn(const UnitDefinition& plant, const ShovelConfig& shovel,
                                       int32_t sunIncrementValue);

uint32_t CalculateCostToReturn(const UnitDefinition& plant);  // returns half of the plant's cost

}  // namespace PlantReclaimUtils

}  // namespace TallowSimCoreLib::Game
