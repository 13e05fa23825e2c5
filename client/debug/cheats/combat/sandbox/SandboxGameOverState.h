#pragma once

#include "client/combat/session/phases/GameOverState.h"

namespace Tallow {

// Ends a sandbox battle without saving it: a won first stage leads to the second, any other end to the hub.
class SandboxGameOverState final : public IGameOverState {
  public:
    using IGameOverState::IGameOverState;

  private:
    void OnEnter() override;
};

}  // namespace Tallow
