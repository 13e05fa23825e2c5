#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class CollectSunMessage;

namespace TallowSimCoreLib::Game::SunCollector {

// Every piece of sun on the board is worth 1.
TallowSimErrorCode CollectSun(GameContext& context, const CollectSunMessage& message);

}  // namespace TallowSimCoreLib::Game::SunCollector
