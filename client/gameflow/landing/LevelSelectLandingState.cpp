#include "client/gameflow/landing/LevelSelectLandingState.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Injector.h"
#include "client/gameflow/landing/GameLandingModel.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/progression/TrackController.h"

namespace Tallow {

INJECT_FIELDS(LevelSelectLandingState, TallowGameState, _navigationService, _gameEventManager,
              _gameLandingModel, _trackController)

void LevelSelectLandingState::OnEnterMainState() {
    Subscribe<&LevelSelectLandingState::OnEnterLevel>(_gameEventManager, GameEvents::Game::EnterLevel, this);
    _music.Start();
    _navigation.Navigate(*_navigationService, "enter_level_select_landing",
                         {ActiveHandle(), [this] { NotifyEnterCompleted(); }});
}

void LevelSelectLandingState::OnEnterLevel(int32_t battleId) {
    // A second tap would start the battle again, without the boosts that the first tap has used up.
    if (Larkhill::Service<GameStateController>().IsInTransition()) return;
    _gameLandingModel->ReplayedBattle = battleId;
    _trackController->Replay(battleId);
}

}  // namespace Tallow
