#pragma once

class GameInitMessage;

namespace TallowSimCoreLib::Game::StartStateCheck {

// Throws if a battle cannot start from this state. The systems start after this check, so they can rely on
// the state. DatabaseCheck has already checked the records of the definition. This function only checks that
// the records to which the state refers exist.
void Check(const GameInitMessage& init);

}  // namespace TallowSimCoreLib::Game::StartStateCheck
