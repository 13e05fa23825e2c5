#pragma once

#include <string>
#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class NetworkCallStatus { None, InProgress, Succeeded, Failed };

// Names a call for those who show that it is under way.
enum class GameServerCallApiAlias {
    None,
    BuyEnergyWithAd,
    BuyEnergyWithGems,
    AbandonTowerFloor,
    AbandonTowerLevel,
    UpgradeBuilding,
    EndOfBattleRewards,
    StartBattle,
    StartOrContinueTower,
    LevelUpRewards,
    GetArenaDashboard,
    DudiVevedorPremiumUpgrade,
    ClaimReward,
    CollectGenerator,
    FindOpponents,
    SelectOpponent,
};
ENUM_NAMES(GameServerCallApiAlias, None, BuyEnergyWithAd, BuyEnergyWithGems, AbandonTowerFloor,
           AbandonTowerLevel, UpgradeBuilding, EndOfBattleRewards, StartBattle, StartOrContinueTower,
           LevelUpRewards, GetArenaDashboard, DudiVevedorPremiumUpgrade, ClaimReward, CollectGenerator,
           FindOpponents, SelectOpponent)

// What GameEvents::Network::GameServerCallStatusChanged tells.
class GameServerCallStatusEventParams {
  public:
    GameServerCallApiAlias Alias = GameServerCallApiAlias::None;
    NetworkCallStatus Status = NetworkCallStatus::None;
    bool DelayForDataPropagation = false;
};

enum class GameServerCallType { Serial, Parallel };

// How a call stands in the queue.
struct GameServerCallContext {
    GameServerCallType CallType = GameServerCallType::Serial;
    GameServerCallApiAlias ApiAlias = GameServerCallApiAlias::None;
    bool IsTemporallyUnique = false;  // it is dropped while another to the same address is under way
};

enum class GameServerCallFlags : int32_t {
    None = 0,
    RequiresAuthentication = 1,  // waits for the sign-in; with RequiresSessionToken, for the session
    RequiresCurrentConfig = 2,
    RequiresSessionToken = 4,
    RequiresExpiredSessionToken = 8,
    RequiresGDPRHeaders = 16,
};

constexpr GameServerCallFlags operator|(GameServerCallFlags a, GameServerCallFlags b) {
    return static_cast<GameServerCallFlags>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}
constexpr bool HasFlags(GameServerCallFlags flags, GameServerCallFlags all) { return (flags | all) == flags; }

}  // namespace Tallow
