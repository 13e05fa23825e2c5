#pragma once

#include "client/gameflow/landing/LandingMusic.h"
#include "client/gameflow/loading/NavigationWait.h"
#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

class GameEventManager;
class GameLandingModel;
class INavigationService;
class TrackController;

// The list of the levels that the player can replay. A tap starts the battle.
class LevelSelectLandingState final : public TallowGameState {
    INJECTABLE();

  public:
    std::string_view Name() const override { return "LevelSelectLandingState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::LevelSelectHub; }

  private:
    void OnEnterMainState() override;
    void OnExitMainState() override { _music.Stop(); }
    void OnEnterLevel(int32_t battleId);

    INavigationService* _navigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    GameLandingModel* _gameLandingModel = nullptr;
    TrackController* _trackController = nullptr;

    LandingMusic _music;
    NavigationWait _navigation;
};

}  // namespace Tallow
