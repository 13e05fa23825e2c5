#pragma once

#include "client/gameflow/loading/NavigationWait.h"
#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

class AirLock;
class FontManager;
class GameHubAssetPreloader;
class GameHubModel;
class GameHubSubstate;
class GameStateController;
class IAssetManager;
class IPlayerDataManager;
class TallowGameStateMachine;

// The older hub, a game state that the game never enters, because the GameHubModule is not installed. On
// entry, it would load the town, and open the menu that GameHubModel names. That only works for the store:
// with any other menu, the entry would never complete.
class GameHubState final : public TallowGameState {
    INJECTABLE();

  public:
    std::string_view Name() const override { return "GameHubState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::GameHub; }

    // Adds a menu to the hub. The transition with the menu's StateId opens the menu from any other menu.
    void AddGameHubSubstate(GameHubSubstate& substate);

  private:
    void OnEnterMainState() override;
    void OnExitMainState() override;

    void DownloadAssets();
    void LoadRequiredAssets();
    void LoadTownAudio();
    void EnterSubstate();
    void OnSubstateLoaded();

    IAssetManager* _assetManager = nullptr;
    INavigationService* _navigationService = nullptr;
    AirLock* _airLock = nullptr;
    const GameHubModel* _gameHubModel = nullptr;
    GameStateController* _gameStateController = nullptr;
    TallowGameStateMachine* _gameStateMachine = nullptr;
    GameHubAssetPreloader* _gameHubAssetPreloader = nullptr;
    FontManager* _fontManager = nullptr;
    const IPlayerDataManager* _playerDataManager = nullptr;

    NavigationWait _navigation;
};

}  // namespace Tallow
