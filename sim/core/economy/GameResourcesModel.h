#pragma once

#include "combat/schemas/shared/ResourceBank.proto.h"
#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class AddPlantFoodMessage;

namespace TallowSimCoreLib::Game {

// Sun, plant food (in hundredths of a use) and promotion uses: what the player spends in a battle. Every
// change of a bank goes through here and is announced, even one that comes to nothing.
namespace GameResourcesModel {

inline constexpr int32_t OnePlantFood = 100;

// The bank stays between 0 and its maximum; the result is what it really changed by.
int32_t AddResource(GameContext& context, ResourceType type, int32_t amount);
int32_t GetResourceValue(GameContext& context, ResourceType type);
void AddPlantFood(GameContext& context, const AddPlantFoodMessage& message);

// A cheat: whatever is spent costs nothing.
bool HasUnlimitedResources(GameContext& context);
bool HasEnoughResources(GameContext& context, ResourceType type, uint32_t amount);

// If the bank does not hold that much, it stays as it is, and the player's input is to be refused.
[[nodiscard]] TallowSimErrorCode SpendSun(GameContext& context, uint32_t amount);
[[nodiscard]] TallowSimErrorCode SpendPlantFood(GameContext& context, uint32_t amount);
[[nodiscard]] TallowSimErrorCode SpendPromotionUse(GameContext& context);

}  // namespace GameResourcesModel

}  // namespace TallowSimCoreLib::Game
