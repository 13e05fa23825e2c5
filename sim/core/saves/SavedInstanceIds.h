#pragma once

#include <cstdint>

class BoardState;

namespace TallowSimCoreLib::Game::SavedInstanceIds {

// Returns the highest id that the objects of a saved battle have or refer to, or 0 if there are none. New
// objects must get higher ids. Otherwise, a saved object that refers to a destroyed one could take a new
// object for it.
int32_t FindHighest(const BoardState& board);

}  // namespace TallowSimCoreLib::Game::SavedInstanceIds
