#pragma once

#include "sim/core/runtime/GameContext.h"

class CheatEnableUnlimitedResourcesMessage;
class CheatModifyResourcesMessage;

// Functions that carry out cheats for the resource banks.
namespace TallowSimCoreLib::Game::ResourceCheater {

void AddUnlimitedResources(GameContext& context, const CheatEnableUnlimitedResourcesMessage& message);
void ModifyResources(GameContext& context, const CheatModifyResourcesMessage& message);

}  // namespace TallowSimCoreLib::Game::ResourceCheater
