#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

void TallowGameState::OnEnter() {
    NotifyEntered();
    OnEnterMainState();
}

void TallowGameState::OnExit() {
    OnExitMainState();
    NotifyExited();
}

}  // namespace Tallow
