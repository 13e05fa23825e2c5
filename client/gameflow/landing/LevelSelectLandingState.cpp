#include "client/gameflow/landing/LevelSelectLandingState.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(LevelSelectLandingState, TallowGameState, _navigationService, _gameEventManager)

void LevelSelectLandingState::OnEnterMainState() {
    _navigationService->HandleNavigationRequest("enter_level_select_landing");
    NotifyEnterCompleted();
}

void LevelSelectLandingState::OnExitMainState() { _gameEventManager->Unsubscribe(this); }

}  // namespace Tallow
