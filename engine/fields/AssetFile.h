#pragma once

#include "engine/fields/Assets.h"

namespace Engine::Assets {

// Loads the file with the loader for its ending. Needed only for files that the AssetSource doesn't have:
// call this in the function that you pass to Assets::Add.
Loaded LoadFile(AssetSource::File file);

}  // namespace Engine::Assets
