#pragma once

#include "sim/database/CombatData.h"

// Loads the game's own combat data, which the build makes from content/combat, units and levels. Throws if
// the file is missing or wrong.
std::shared_ptr<const TallowSimCoreLib::Game::CombatData> LoadCombatContent();
