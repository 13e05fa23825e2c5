#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"

namespace TallowSimCoreLib::Game::GameInitStateFactory {

// Creates the start of a battle in which all parts are present but empty. Only BoardDefinition is missing,
// which means that the board is flat.
GameInitState CreateEmptyGameInitState();

}  // namespace TallowSimCoreLib::Game::GameInitStateFactory
