#pragma once

#include "engine/fields/Assets.h"

namespace Engine::Assets {

// Loads the file with the loader for its ending. Call this in a function that is passed to Assets::Add, if
// the added asset is a file that the AssetSource doesn't have.
Loaded LoadFile(AssetSource::File file);

}  // namespace Engine::Assets
