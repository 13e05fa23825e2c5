#pragma once

#include "combat/schemas/shared/ResourceBank.pb.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Sun, plant food (in hundredths of a use) and promotion uses: what the player spends in a battle. Every
// change of a bank goes through here and is announced, even one that comes to nothing.
namespace GameResourcesModel {

// The bank stays between 0 and its maximum; the result is what it really changed by.
int32_t AddResource(GameContext& context, ResourceType type, int32_t amount);
int32_t GetResourceValue(GameContext& context, ResourceType type);

// A cheat: whatever is spent costs nothing.
bool HasUnlimitedResources(GameContext& context);
bool HasEnoughResources(GameContext& context, ResourceType type, uint32_t amount);

// Refuses the player's input if the bank does not hold that much.
bool SpendSun(GameContext& context, uint32_t amount);
bool SpendPlantFood(GameContext& context, uint32_t amount);
bool SpendPromotionUse(GameContext& context);

}  // namespace GameResourcesModel

}  // namespace TallowSimCoreLib::Game
