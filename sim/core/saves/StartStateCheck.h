#pragma once

class GameInitMessage;

namespace TallowSimCoreLib::Game::StartStateCheck {

// Throws if a battle cannot start from this state. So the systems, which start after this check, can rely on
// it. The records of the definition were checked by DatabaseCheck already. Here they only have to exist.
void Check(const GameInitMessage& init);

}  // namespace TallowSimCoreLib::Game::StartStateCheck
