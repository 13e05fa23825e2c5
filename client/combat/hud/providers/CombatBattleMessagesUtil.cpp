#include "client/combat/hud/providers/CombatBattleMessagesUtil.h"

#include <algorithm>

#include "engine/math/Random.h"

namespace Tallow::CombatBattleMessagesUtil {

std::string Message::GetMessageKey(uint32_t battlesWon) const {
    constexpr uint32_t kNumberOfBattlesBeforeVariantMessagesAllowed = 5;
    return KeyAtIndex(
        battlesWon <= kNumberOfBattlesBeforeVariantMessagesAllowed ? 1 : RollOptionNumber(TotalOptions));
}

// Random numbers up to 90 give the first variant, 91 gives the second, and so on.
int32_t RollOptionNumber(int32_t totalOptions) {
    if (totalOptions <= 0) return 1;
    return std::max(Engine::Random::Range(0, 90 + totalOptions) - 89, 1);
}

}  // namespace Tallow::CombatBattleMessagesUtil
