#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class ActivateOnBoardPlantFoodBoostMessage;
class PayloadAction;
class SpendPlantFoodMessage;
class SpendPlantFoodOnLoadoutMessage;
class SpendPlantFoodOnSunMeterMessage;

namespace TallowSimCoreLib::Game {

// Functions that give plant food to plants. Plant food gives a plant additional abilities, which
// PlantFoodSystem adds.
namespace PlantFoodSpender {

// These functions spend one use of plant food from the bank: on a plant, on the next plant from a packet, or
// in exchange for sun.
TallowSimErrorCode SpendPlantFood(GameContext& context, const SpendPlantFoodMessage& message);
TallowSimErrorCode SpendPlantFoodOnLoadout(GameContext& context,
                                           const SpendPlantFoodOnLoadoutMessage& message);
TallowSimErrorCode SpendPlantFoodOnSunMeter(GameContext& context,
                                            const SpendPlantFoodOnSunMeterMessage& message);

// Gives a plant the plant food from a boost that lies on the board. Takes no plant food from the bank.
TallowSimErrorCode ActivatePlantFoodFromBoost(GameContext& context,
                                              const ActivateOnBoardPlantFoodBoostMessage& message);

// Gives a plant the plant food from the first strike charge of its seed packet (see PacketStrikes.h). The
// plant food takes effect after the delay. Until then, the plant is immune to enemies.
void ActivateFirstStrike(GameContext& context, GameEntity& plant, int32_t delayInTicks);

}  // namespace PlantFoodSpender

// Gives the target plant food that costs the player nothing. Does nothing if the target cannot take plant
// food.
namespace ApplyPlantFoodResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
