#pragma once

#include <memory>
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game::CombatFixtures {

// Functions that create battles for tests. These battles define their own units instead of reading the game's
// content, and run without any inputs.

// A battle that is won after a while. It has all five kinds of projectiles, a chain, an explosion and forced
// movements.
std::shared_ptr<GameInitMessage> CreateMixedBattle();

// A battle to measure performance, with 45 plants that shoot and 60 zombies that bite. All have too much
// health to die.
std::shared_ptr<GameInitMessage> CreateCrowdedBattle();

}  // namespace TallowSimCoreLib::Game::CombatFixtures
