#pragma once

#include "combat/schemas/shared/CombatDatabase.pb.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.pb.h"

namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge {

// Fills the composite, which has to live in an arena, with the records of the database itself.
void FromCombatDatabase(const CombatDatabase& database, CompositeGameplayDatabase& composite);

}  // namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge
