#include "content/CombatContent.h"

std::filesystem::path GetCombatDatabasePath() { return COMBAT_DATABASE; }
