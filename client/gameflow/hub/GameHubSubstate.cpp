#include "client/gameflow/hub/GameHubSubstate.h"

namespace Tallow {

INJECT_FIELDS(GameHubSubstate, TallowGameStateBase, _navigationService)

void GameHubSubstate::OnEnter() {
    NotifyEntered();
    _navigation.Await(*_navigationService, {ActiveHandle(), [this] { NotifyEnterCompleted(); }});
    OnEnterSubstate();
}

void GameHubSubstate::OnExit() {
    OnExitSubstate();
    NotifyExited();
}

}  // namespace Tallow
