#pragma once

#include <cstdint>

class BoardState;

namespace TallowSimCoreLib::Game::SavedInstanceIds {

// The highest id that the objects of a saved battle have or remember, 0 if there are none. Whoever remembers
// somebody who is gone must not take a newcomer for him.
int32_t FindHighest(const BoardState& board);

}  // namespace TallowSimCoreLib::Game::SavedInstanceIds
