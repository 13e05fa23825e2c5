#pragma once

#include "combat/schemas/shared/ResourceBank.proto.h"
#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class AddPlantFoodMessage;

namespace TallowSimCoreLib::Game {

// The resources that the player spends in a battle: sun, plant food (in hundredths of a use) and promotion
// uses. Each is kept in a bank. Change a bank only through these functions, because they raise an event for
// each change, even if the amount is 0.
namespace GameResourcesModel {

inline constexpr int32_t OnePlantFood = 100;

// Adds the amount to a bank. The bank stays between 0 and its maximum, so the actual change can be smaller
// than `amount`. Returns the actual change.
int32_t AddResource(GameContext& context, ResourceType type, int32_t amount);
int32_t GetResourceValue(GameContext& context, ResourceType type);
void AddPlantFood(GameContext& context, const AddPlantFoodMessage& message);

// True while a cheat makes everything free.
bool HasUnlimitedResources(GameContext& context);
bool HasEnoughResources(GameContext& context, ResourceType type, uint32_t amount);

// These functions take an amount from a bank. If the bank does not have this amount, the functions change
// nothing, and the caller must refuse the player's input.
[[nodiscard]] TallowSimErrorCode SpendSun(GameContext& context, uint32_t amount);
[[nodiscard]] TallowSimErrorCode SpendPlantFood(GameContext& context, uint32_t amount);
[[nodiscard]] TallowSimErrorCode SpendPromotionUse(GameContext& context);

}  // namespace GameResourcesModel

}  // namespace TallowSimCoreLib::Game
