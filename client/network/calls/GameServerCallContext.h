#pragma once

#include <string>
#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class NetworkCallStatus { None, InProgress, Succeeded, Failed };

// Names a call, so that the screens can show that it is in progress.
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

// The parameters of GameEvents::Network::GameServerCallStatusChanged.
class GameServerCallStatusEventParams {
  public:
    GameServerCallApiAlias Alias = GameServerCallApiAlias::None;
    NetworkCallStatus Status = NetworkCallStatus::None;
    bool DelayForDataPropagation = false;
};

enum class GameServerCallType { Serial, Parallel };

// Tells the NetworkCallQueuer how to treat a call.
struct GameServerCallContext {
    GameServerCallType CallType = GameServerCallType::Serial;
    GameServerCallApiAlias ApiAlias = GameServerCallApiAlias::None;
    // If true, the call is dropped while another such call to the same address is in progress.
    bool IsTemporallyUnique = false;
};

enum class GameServerCallFlags : int32_t {
    None = 0,
    RequiresAuthentication = 1,  // waits for the sign-in; with RequiresSessionToken, waits for the session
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
