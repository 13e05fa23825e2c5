#pragma once

class GameInitMessage;

namespace TallowSimCoreLib::Game::StartStateCheck {

// Throws what keeps a battle from starting in that state, so that the systems, which start after it, may take
// it for sound. The records of the definition have passed DatabaseCheck; here they only have to be there.
void Check(const GameInitMessage& init);

}  // namespace TallowSimCoreLib::Game::StartStateCheck
