#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class BattleDataManager;
class BootPlayerStateApi;
class DebugProgressionCheatApiV2;
class FeatureUnlockCheatApi;
class FeatureUnlockDataSource;
class LoadingScreenController;

// Debug commands that show and delete the saved battles. In the full boot, other commands skip to a level and
// unlock features.
class MetaDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    std::string ShowSavedBattleProgress() const;
    void RegisterProgressionCheats();
    void RegisterFeatureUnlockOverrideCheats();
    void ProgressToLevel(int32_t level);
    void OnPlayerState();

    BattleDataManager* _battleDataManager = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
    Larkhill::Provider<DebugProgressionCheatApiV2> _debugProgressionCheatApi;
    Larkhill::Provider<FeatureUnlockCheatApi> _featureUnlockCheatApi;
    Larkhill::Provider<FeatureUnlockDataSource> _featureUnlockDataSource;
    Larkhill::Provider<BootPlayerStateApi> _bootPlayerStateApi;
};

}  // namespace Tallow
