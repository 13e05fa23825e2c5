#pragma once

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"

class GameplayDatabase;

namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge {

// Fills the composite, which has to live in an arena, with the records of the database itself.
void FromCombatDatabase(const CombatDatabase& database, CompositeGameplayDatabase& composite);

// Likewise, but without scoring, threat vectors and tracks.
void FromGameplayDatabase(const GameplayDatabase& gameplay, CompositeGameplayDatabase& composite);
void ToGameplayDatabase(const CompositeGameplayDatabase& composite, GameplayDatabase& gameplay);

}  // namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge
