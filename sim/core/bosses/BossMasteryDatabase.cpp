/*
 * Keeps a lookup table from boss mastery ids to levels, filled from the progression data.
 */
#include "sim/core/bosses/BossMasteryDatabase.h"

#include "combat/schemas/shared/BossMasteryProgression.proto.h"

namespace TallowSimCoreLib::Game {

void BossMasteryDatabase::SetData(const BossMasteryProgression& progression) {
    _levels.clear();
    // If an id occurs twice, the last pair wins.
    for (const auto& pair : progression.BossMasteryIdToLevelPairs())
        _levels[pair.BossMasteryId()] = pair.BossMasteryLevel();
}

int32_t BossMasteryDatabase::GetBossMasteryLevel(int32_t bossMasteryId) const {
    // Uses find because operator[] would insert missing ids.
    const auto found = _levels.find(bossMasteryId);
    return found != _levels.end() ? found->second : 0;
}

}  // namespace TallowSimCoreLib::Game
