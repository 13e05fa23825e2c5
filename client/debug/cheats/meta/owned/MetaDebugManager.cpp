/*
 * Registers debug commands for saved battles, feature unlocks and skips in progression. The
 * commands for saved battles exist in each boot, the others only in the full boot. The skip
 * commands are added when the progression API calls back, because their levels come from its
 * configuration. A skip is a chain of callbacks: show the loading screen, request the skip,
 * request the player's state, and hide the screen when that state arrives.
 */
#include "client/debug/cheats/meta/owned/MetaDebugManager.h"

#include <fmt/format.h>

#include "client/boot/lifecycle/EntryPoint.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/debug/cheats/meta/api/CheatApis.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/meta/progression/features/FeatureUnlockDataSource.h"
#include "client/network/account/BootPlayerStateApi.h"
#include "combat/schemas/shared/GameInitState.proto.h"

namespace Tallow {

INJECT_FIELDS(MetaDebugManager, Larkhill::Object, _battleDataManager, _loadingScreenController,
              _debugProgressionCheatApi, _featureUnlockCheatApi, _featureUnlockDataSource,
              _bootPlayerStateApi)

void MetaDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::BattleStateMenu;
    Register(this, Paths::ShowSavedBattleProgress, &MetaDebugManager::ShowSavedBattleProgress);
    Register(this, Paths::ClearSavedBattleProgress,
             [this] { _battleDataManager->ClearAllSavedBattlesCheat(); });
    if (!EntryPoint::UsesFullBoot) return;
    RegisterFeatureUnlockOverrideCheats();
    // The skip commands can't be registered directly here, since the configuration they are made
    // from is read only once Initialize calls back.
    _debugProgressionCheatApi->Initialize({this, [this] { RegisterProgressionCheats(); }});
}

// Gives an empty text if there are no saved battles.
std::string MetaDebugManager::ShowSavedBattleProgress() const {
    std::string text;
    for (const GameInitState* state : _battleDataManager->GetSavedBattleStates())
        text += fmt::format("Battle Id: {}\nBattle Type: {}\n \n", state->BattleData().BattleId(),
                            Larkhill::EnumUtil::ToString(state->BattleData().BattleType()));
    return text;
}

void MetaDebugManager::RegisterProgressionCheats() {
    const auto& configuration = _debugProgressionCheatApi->Configuration();
    // Without a configuration there are no levels to offer, so no skip command is added.
    if (!configuration) return;
    for (const PlayerDataAtProgressionLevel& entry : configuration->PlayerDataList()) {
        const int32_t level = entry.ProgressionLevel();
        const std::string path = TallowDebugMenuPaths::ProgressionSkips::SkipToLevelIntendedProgress +
                                 fmt::format("Level {}", level);
        Register(this, path, [this, level] { ProgressToLevel(level); });
        // Sorts by number, so that "Level 10" comes after "Level 2".
        DebugMenuRegistry::Instance().SetSortOrder(path, level);
    }
}

void MetaDebugManager::RegisterFeatureUnlockOverrideCheats() {
    for (const FeatureUnlockInfo& info : _featureUnlockDataSource->AllUnlockableFeatures()) {
        const UnlockableFeature feature = info.Type;
        // Invalid is a placeholder value and not a feature that can be unlocked.
        if (feature == UnlockableFeature::Invalid) continue;
        const auto id = static_cast<int32_t>(feature);
        // Looks the status up each time the label is needed, so the label can follow an unlock. It
        // captures the feature by value, because the loop's entry is out of scope by then.
        const auto status = [this, feature] {
            return Larkhill::EnumUtil::ToString(_featureUnlockDataSource->Find(feature)->Status());
        };
        Register(this,
                 TallowDebugMenuPaths::DeveloperCheats::GetFeatureUnlockOverrideCheatPath(
                     Larkhill::EnumUtil::ToString(feature), id),
                 [this, id] { _featureUnlockCheatApi->UnlockFeature(id); }, {.DynamicLabel = status});
    }
}

// Shows the loading screen while it skips to the level. If that fails, the loading screen stays, because the
// error's dialog decides what happens next.
void MetaDebugManager::ProgressToLevel(int32_t level) {
    _loadingScreenController->ShowLoadingScreen();
    _debugProgressionCheatApi->ProgressToLevelCheat(level, [this] {
        // Removing the handler first keeps it subscribed at most once, even if a second skip
        // succeeds before the state arrives. Subscribing has to come before the request, or a
        // quick completion could be missed.
        Unsubscribe<&MetaDebugManager::OnPlayerState>(_bootPlayerStateApi->OnGetPlayerStateComplete, this);
        Subscribe<&MetaDebugManager::OnPlayerState>(_bootPlayerStateApi->OnGetPlayerStateComplete, this);
        _bootPlayerStateApi->RequestPlayerState();
    });
}

void MetaDebugManager::OnPlayerState() {
    // The handler serves one completion only. If it stayed subscribed, a later request for the
    // player's state from elsewhere would also hide the loading screen, even one that another part
    // of the game is showing.
    Unsubscribe<&MetaDebugManager::OnPlayerState>(_bootPlayerStateApi->OnGetPlayerStateComplete, this);
    _loadingScreenController->HideLoadingScreen();
}

}  // namespace Tallow
