#pragma once

#include "client/combat/session/phases/GameOverState.h"

namespace Tallow {

// A sandbox books nothing: a won first stage leads into the second, and any other end to the hub.
class SandboxGameOverState final : public IGameOverState {
  public:
    using IGameOverState::IGameOverState;

  private:
    void OnEnter() override;
};

}  // namespace Tallow
