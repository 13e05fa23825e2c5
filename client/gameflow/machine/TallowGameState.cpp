#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

void TallowGameStateBase::NotifyEntered() {
    _visit = std::make_unique<Larkhill::Object>();
    Entered(StateId());
}

void TallowGameStateBase::NotifyExited() {
    _visit.reset();
    Exited(StateId());
}

void TallowGameState::OnEnter() {
    NotifyEntered();
    OnEnterMainState();
}

void TallowGameState::OnExit() {
    OnExitMainState();
    NotifyExited();
}

}  // namespace Tallow
