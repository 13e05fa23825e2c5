#pragma once

#include <filesystem>

// The game's own combat database, in the binary form that CombatData loads.
std::filesystem::path GetCombatDatabasePath();
