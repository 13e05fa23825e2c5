#pragma once

#include <memory>
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game::CombatFixtures {

// Whole battles that need no content and no inputs.

// Won after a while. Plants aim and zombies bite, with all five kinds of shot, a chain, an explosion and
// forced moves.
std::shared_ptr<GameInitMessage> CreateMixedBattle();

// For measuring: 45 aiming plants and 60 biting zombies, all too tough to die.
std::shared_ptr<GameInitMessage> CreateCrowdedBattle();

}  // namespace TallowSimCoreLib::Game::CombatFixtures
