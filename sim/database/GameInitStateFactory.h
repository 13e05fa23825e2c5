#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"

namespace TallowSimCoreLib::Game::GameInitStateFactory {

// Returns a start state in which all parts are set but empty. Only BoardDefinition is not set, so the board
// is flat.
GameInitState CreateEmptyGameInitState();

}  // namespace TallowSimCoreLib::Game::GameInitStateFactory
