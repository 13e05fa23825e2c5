#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"

namespace TallowSimCoreLib::Game::GameInitStateFactory {

// Returns a start state that has all its parts except BoardDefinition, and each part is empty. Without
// BoardDefinition, the board is flat.
GameInitState CreateEmptyGameInitState();

}  // namespace TallowSimCoreLib::Game::GameInitStateFactory
