#include "client/combat/skirmish/BattleGenPoolOverrides.h"

#include <vector>

#include "client/foundation/log/TallowLog.h"
#include "combat/schemas/shared/BattleGeneration.proto.h"

namespace Tallow {

void BattleGenPoolOverrides::Apply(BattleGenerationParameters& parameters) const {
    if (!IsEnabled) return;
    std::vector<int32_t> unlocked;
    for (auto [poolId, isUnlocked] : IsUnlockedByPoolId)
        if (isUnlocked) unlocked.push_back(poolId);

    if (unlocked.empty())
        TallowLog::Error(LogCategory::Gameplay, "Pool overrides are turned on, but no pools are unlocked",
                         this);
    else
        parameters.MutableZombiePoolIds()->Assign(unlocked.begin(), unlocked.end());
}

}  // namespace Tallow
