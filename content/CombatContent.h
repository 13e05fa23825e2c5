#pragma once

#include "sim/database/CombatData.h"

// The game's own combat data, as the build has made it of the files in combat/.
std::shared_ptr<const TallowSimCoreLib::Game::CombatData> LoadCombatContent();
