#pragma once

class GameInitMessage;

namespace TallowSimCoreLib::Game::StartStateCheck {

// Throws if a battle cannot start from this state, for example because a saved object is damaged or refers to
// a record that does not exist. The systems start after this check, so they can rely on the state. Does not
// check the records of the units and abilities themselves, because DatabaseCheck has already done that.
void Check(const GameInitMessage& init);

}  // namespace TallowSimCoreLib::Game::StartStateCheck
