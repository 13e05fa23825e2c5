#pragma once

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"

class GameplayDatabase;

namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge {

// Makes composite point to the records of the database, without copying them (see SharedRecords.h). The
// composite must be allocated in an arena.
void FromCombatDatabase(const CombatDatabase& database, CompositeGameplayDatabase& composite);

// These two functions share records in the same way, but leave out scoring, threat vectors and tracks.
void FromGameplayDatabase(const GameplayDatabase& gameplay, CompositeGameplayDatabase& composite);
void ToGameplayDatabase(const CompositeGameplayDatabase& composite, GameplayDatabase& gameplay);

}  // namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge
