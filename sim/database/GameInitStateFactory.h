#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"

namespace TallowSimCoreLib::Game::GameInitStateFactory {

// The start of a battle before anything is chosen: everything is there, and empty. Only the board's shape is
// absent, which means a flat one.
GameInitState CreateEmptyGameInitState();

}  // namespace TallowSimCoreLib::Game::GameInitStateFactory
