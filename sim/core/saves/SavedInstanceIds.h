#pragma once

#include <cstdint>

class BoardState;

namespace TallowSimCoreLib::Game::SavedInstanceIds {

// Returns the highest id that the objects of a saved battle have or refer to, or 0 if there are none. New
// objects must get higher ids. Otherwise, a saved reference to a destroyed object could point to a new one.
int32_t FindHighest(const BoardState& board);

}  // namespace TallowSimCoreLib::Game::SavedInstanceIds
