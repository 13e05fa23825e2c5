#pragma once

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"

class GameplayDatabase;

namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge {

// Makes composite point to the records of the database, without copying them (see SharedRecords.h). The
// composite must be allocated in an arena.
void FromCombatDatabase(const CombatDatabase& database, CompositeGameplayDatabase& composite);

// These functions convert between a composite and a GameplayDatabase. The result points to the records of the
// argument instead of copying them. The result has no scoring, threat vectors or tracks.
void FromGameplayDatabase(const GameplayDatabase& gameplay, CompositeGameplayDatabase& composite);
void ToGameplayDatabase(const CompositeGameplayDatabase& composite, GameplayDatabase& gameplay);

}  // namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge
