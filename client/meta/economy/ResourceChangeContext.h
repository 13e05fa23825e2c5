#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class BackendResourceChangeType : int32_t { Earn, Buy, Spend, Cheat };
ENUM_NAMES(BackendResourceChangeType, Earn, Buy, Spend, Cheat)

enum class BackendResourceChangeSource : int32_t {
    PreBattleBoostPurchase,
    InCombatBoostPurchase,
    CoinPurchase,
    LivesRefilled,
    LossAversion,
    BattleReward,
    Cheat,
    EventReward,
};
ENUM_NAMES(BackendResourceChangeSource, PreBattleBoostPurchase, InCombatBoostPurchase, CoinPurchase,
           LivesRefilled, LossAversion, BattleReward, Cheat, EventReward)

// Tells the analytics why the player's coins change. If the game crashes during a battle, the coins that were
// spent in it with the source LossAversion are refunded.
struct ResourceChangeContext {
    BackendResourceChangeType ChangeType;
    BackendResourceChangeSource ChangeSource;
    std::string ExchangeFor = {};
    std::optional<std::string> BattleIdOverride = {};  // nullopt: the current battle
};

}  // namespace Tallow
