#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class ActivateOnBoardPlantFoodBoostMessage;
class PayloadAction;
class SpendPlantFoodMessage;
class SpendPlantFoodOnLoadoutMessage;
class SpendPlantFoodOnSunMeterMessage;

namespace TallowSimCoreLib::Game {

// Plant food makes a plant do its strongest move. PlantFoodSystem sets that off.
namespace PlantFoodSpender {

// One use from the bank: on a plant, on the next plant from a packet, or for sun.
TallowSimErrorCode SpendPlantFood(GameContext& context, const SpendPlantFoodMessage& message);
TallowSimErrorCode SpendPlantFoodOnLoadout(GameContext& context,
                                           const SpendPlantFoodOnLoadoutMessage& message);
TallowSimErrorCode SpendPlantFoodOnSunMeter(GameContext& context,
                                            const SpendPlantFoodOnSunMeterMessage& message);

// Uses up a boost that lies on the board instead.
TallowSimErrorCode ActivatePlantFoodFromBoost(GameContext& context,
                                              const ActivateOnBoardPlantFoodBoostMessage& message);

// Enemies can do nothing to the plant while it waits.
void ActivateFirstStrike(GameContext& context, GameEntity& plant, int32_t delayInTicks);

}  // namespace PlantFoodSpender

// Free of charge. Passes over who cannot take it.
namespace ApplyPlantFoodResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
