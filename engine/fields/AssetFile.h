#pragma once

#include "engine/fields/Assets.h"

namespace Engine::Assets {

// By the loader of its ending: for those who Add what is a file elsewhere.
Loaded LoadFile(AssetSource::File file);

}  // namespace Engine::Assets
