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

// What that would bring; the client shows it beforehand.
namespace PlantReclaimUtils {

// Whole sun, and the fraction of a sun in percent of what falls from the sky at a time.
PercentRemainder CalculateCostToReturn(const UnitDefinition& plant, const ShovelConfig& shovel,
                                       int32_t sunIncrementValue);

uint32_t CalculateCostToReturn(const UnitDefinition& plant);  // half of its cost

}  // namespace PlantReclaimUtils

}  // namespace TallowSimCoreLib::Game
