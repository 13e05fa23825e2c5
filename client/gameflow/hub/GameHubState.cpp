#include "client/gameflow/hub/GameHubState.h"

#include "client/combat/objects/CombatAssetPreloader.h"
#include "client/content/gameassets/GameHubAssetPreloader.h"
#include "client/content/localization/FontManager.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/injection/Injector.h"
#include "client/gameflow/hub/GameHubModel.h"
#include "client/gameflow/hub/GameHubSubstate.h"
#include "client/gameflow/loading/AirLock.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/persistence/records/PlayerDataManager.h"

namespace Tallow {

namespace {

void StartHubTimer(const std::string& stage) { Larkhill::Metrics::Start("Post Boot/GameHubState/" + stage); }
void EndHubTimer(const std::string& stage) { Larkhill::Metrics::End("Post Boot/GameHubState/" + stage); }

constexpr std::pair<GameHubEntryType, TallowGameStateId> kHubMenus[] = {
    {GameHubEntryType::Arena, TallowGameStateId::MenuArena},
    {GameHubEntryType::EventTower, TallowGameStateId::MenuEventHub},
    {GameHubEntryType::BossTower, TallowGameStateId::MenuBossTower},
    {GameHubEntryType::Store, TallowGameStateId::MenuStore},
};

}  // namespace

INJECT_FIELDS(GameHubState, TallowGameState, _assetManager, _navigationService, _airLock, _gameHubModel,
              _gameStateController, _gameStateMachine, _gameHubAssetPreloader, _fontManager,
              _playerDataManager)

void GameHubState::AddGameHubSubstate(GameHubSubstate& substate) {
    _gameStateMachine->RegisterGameHubSubstate(substate);
    AddChild(substate);
    RegisterTransitionFromAnyChildToChild(substate.StateId(), substate);
    if (substate.StateId() == TallowGameStateId::MenuStore)
        RegisterTransitionFromSelfToChild(substate.StateId(), substate);
}

void GameHubState::OnEnterMainState() {
    StartHubTimer("AirLock");
    _airLock->RunAirlock({ActiveHandle(), [this] { DownloadAssets(); }});
}

void GameHubState::OnExitMainState() { _gameHubAssetPreloader->ClearPreloadState(); }

void GameHubState::DownloadAssets() {
    EndHubTimer("AirLock");
    StartHubTimer("DownloadAssets");
    AssetRequest request;
    GameHubAssetRequestUtils::AddRequiredAssets(request);
    GameHubAssetRequestUtils::AddDeferredAssets(request);
    GameHubAssetRequestUtils::AddOptionalAssets(request, _fontManager->TryGetBlockingDownloadFonts(),
                                                _playerDataManager->GetLastCompletedTutorial());
    _assetManager->DownloadAssetsBlocking(request, {ActiveHandle(), [this] { LoadRequiredAssets(); }});
}

void GameHubState::LoadRequiredAssets() {
    EndHubTimer("DownloadAssets");
    StartHubTimer("LoadRequiredAssets");
    _fontManager->TryLoadOtaFontForBlockingDownload();
    _gameHubAssetPreloader->StartOrWaitForExecutingPreload(StateId(),
                                                           {ActiveHandle(), [this] { LoadTownAudio(); }});
}

void GameHubState::LoadTownAudio() {
    EndHubTimer("LoadRequiredAssets");
    StartHubTimer("Enter TownMap");
    _assetManager->GetAssets(AssetSet::TownAudio,
                             {ActiveHandle(), [this](ResourceCollection) { EnterSubstate(); }});
}

void GameHubState::EnterSubstate() {
    _navigation.Await(*_navigationService, {ActiveHandle(), [this] { OnSubstateLoaded(); }});
    for (const auto& [entryType, menu] : kHubMenus)
        if (entryType == _gameHubModel->EntryType())
            return _gameStateController->TransitionToWithoutLoadingScreen(menu);
    TriggerTransition(TallowGameStateId::MenuTownMap);
}

void GameHubState::OnSubstateLoaded() {
    NotifyEnterCompleted();
    EndHubTimer("Enter TownMap");
    Larkhill::Metrics::End("Post Boot");
    Larkhill::Service<CombatAssetPreloader>().StartPreloading();
}

}  // namespace Tallow
