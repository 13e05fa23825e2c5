#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class CollectSunMessage;

namespace TallowSimCoreLib::Game::SunCollector {

// Adds 1 sun to the bank for a piece of sun that the player has tapped.
TallowSimErrorCode CollectSun(GameContext& context, const CollectSunMessage& message);

}  // namespace TallowSimCoreLib::Game::SunCollector
