#include "client/combat/definition/StartCombatConfig.h"

#include "client/foundation/time/DateTime.h"

namespace Tallow {

bool StartCombatConfig::IsBattleStarted() const {
    const auto& attempts = GameInitState.Metrics().AttemptsPerStage();
    return !attempts.empty() && attempts[0] > 0;
}

void StartCombatConfig::SetRngSeedToNow() {
    GameInitState.MutableSimState()->SetSeed(static_cast<uint64_t>(DateTime::UtcNow().Ticks));
}

}  // namespace Tallow
