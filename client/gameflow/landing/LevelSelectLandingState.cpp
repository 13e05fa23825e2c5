#include "client/gameflow/landing/LevelSelectLandingState.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/ICombatStarter.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(LevelSelectLandingState, TallowGameState, _navigationService, _gameEventManager, _combatStarter)

void LevelSelectLandingState::OnEnterMainState() {
    Subscribe<&LevelSelectLandingState::OnEnterLevel>(_gameEventManager, GameEvents::Game::EnterLevel, this);
    _navigationService->HandleNavigationRequest("enter_level_select_landing");
    NotifyEnterCompleted();
}

void LevelSelectLandingState::OnExitMainState() { _gameEventManager->Unsubscribe(this); }

void LevelSelectLandingState::OnEnterLevel(int32_t battleId) {
    _combatStarter->EnterCombat(battleId, nullptr, nullptr);
}

}  // namespace Tallow
