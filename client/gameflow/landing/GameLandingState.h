#pragma once

#include "client/gameflow/landing/LandingMusic.h"
#include "client/gameflow/loading/NavigationWait.h"
#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

class GameEventManager;
class GameLandingModel;
class GameStateController;
class GlobalNamedValueOverridesApi;
class LoadingScreenController;
class LocalAccountSettingsDboCache;
class LocalAccountSettingsPersister;
class TrackController;

// The game state in which the player is after the boot and after a battle, unless the battle was started from
// the list of all levels. On entry, it refreshes the named-value overrides, asks for the user agreement if
// necessary, and opens the home screen or the next level's preview.
class GameLandingState final : public TallowGameState {
    INJECTABLE();

  public:
    std::string_view Name() const override { return "GameLandingState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::GameHub; }

    void AcceptUserAgreement();

  private:
    void OnEnterMainState() override;
    void OnExitMainState() override;

    void OnPlayTrack();
    void OnOverridesRefreshed();
    void GoToLanding();
    void OpenView();

    INavigationService* _navigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    GameLandingModel* _gameLandingModel = nullptr;
    GlobalNamedValueOverridesApi* _nvsApi = nullptr;
    LocalAccountSettingsDboCache* _localAccountSettingsDbo = nullptr;
    LocalAccountSettingsPersister* _localAccountSettingsPersister = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
    TrackController* _trackController = nullptr;
    const GameStateController* _gameStateController = nullptr;

    LandingMusic _music;
    NavigationWait _navigation;
};

}  // namespace Tallow
